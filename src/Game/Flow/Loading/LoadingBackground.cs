namespace Ironvale.Game;

/// <summary>What a loading screen shows behind its bar.</summary>
public enum LoadingBackground
{
    None,
    Default,
    Install,
    Skarn,
    Brask,
    Splash,
}
