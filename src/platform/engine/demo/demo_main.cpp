#include <iostream>

#include "base/error.h"
#include "platform/engine/demo/demo_board.h"
#include "platform/engine/drawing/painter.h"
#include "platform/engine/shell/shell.h"

// engine_demo            plays the demo board in a window
// engine_demo FILE.png   draws it into a picture, without a display
int main(int count, char** arguments) {
  ShellSettings settings;
  settings.assetFolders = {"assets", "build/assets"};
  settings.device.cacheFolder = "build/cache";
  settings.hasSound = count == 1;
  settings.display = count == 1 ? ShellSettings::Display::Window : ShellSettings::Display::Hidden;
  if (count > 1) settings.size = {1080, 1920};
  try {
    Shell shell(settings);
    OpenDemo(shell.GetEngine());
    if (count == 1) {
      shell.Run();
      return 0;
    }
    shell.Step();
    return shell.GetEngine().stage.painter->SaveScreenshot(arguments[1]) ? 0 : 1;
  } catch (const Error& error) {
    std::cerr << error.what() << "\n";
    return 1;
  }
}
