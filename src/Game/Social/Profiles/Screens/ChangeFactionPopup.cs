namespace Ironvale.Game;

/// <summary>Names the other faction and offers to switch to it.</summary>
public sealed class ChangeFactionPopup : Behaviour
{
    [Authored] public Text? ChangeFactionText { get; private set; }

    public static void OnFactionChangeClicked() => PlayerInfo.ButtonChangeFaction();

    protected override void WhenCreated() => LocUtil.AssignText(ChangeFactionText, PlayerInfo.GetOtherFactionName());
}
