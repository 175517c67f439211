using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The plate in the corner that shows the player's name and progress.</summary>
public sealed class PlayerInfoScreen : Screen
{
    [Authored] public PlayerInfo? PlayerInfo { get; private set; }

    public static PlayerInfoScreen? Get() => ScreenManager.Get().GetScreen<PlayerInfoScreen>(ScreenType.PlayerInfo);

    public void CheckLevel() => PlayerInfo!.CheckLevel();

    protected override void OnPostLoadStart() => PlayerInfo!.Init(isUserProfile: true);

    protected override void PostLoadUpdate() => PlayerInfo!.UpdateInfo();
}
