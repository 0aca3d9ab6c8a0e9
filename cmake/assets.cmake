# Pictures, fonts and sounds are made once for all presets, by a build of its own in tools/.
add_custom_target(assets ALL
  COMMAND ${PROJECT_SOURCE_DIR}/tools/make_assets.sh
  COMMENT "Pictures, fonts and sounds")

set(made_tools ${PROJECT_SOURCE_DIR}/build/tools)
add_test(NAME assets COMMAND ${made_tools}/assets_tests)
add_test(NAME content
  COMMAND ${made_tools}/content_check ${PROJECT_SOURCE_DIR}/assets ${PROJECT_SOURCE_DIR}/build/assets)
