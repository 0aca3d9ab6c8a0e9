#pragma once

class IApplication;
struct Addresses;

// The way to the stars. A desktop has no review sheet of its own: there it is the store's page.
struct AndroidRateBox {
  static void OpenInAppReview(IApplication& application, const Addresses& addresses);
};
