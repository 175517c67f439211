namespace Ironvale.Game.UI;

/// <summary>The UI layers. Only stacked screens are ordered among themselves.</summary>
public enum ScreenDepth
{
    World = -100,
    SubBackground = -2,
    Background = -1,
    Stack = 0,
    SubStoreResources = 90,
    SubTop = 99,
    Top = 100,
    ToolTip = 500,
    TutorialBackground = 900,
    Tutorial = 1000,
    TutorialSkip = 1001,
    LoadingScreenBG = 1999,
    LoadingScreen = 2000,
    SocialLinkAndTOS = 2050,
    ServerScreen = 2100,
    SDK = 3000,
}
