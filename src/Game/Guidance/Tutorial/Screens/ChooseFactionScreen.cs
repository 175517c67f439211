/*
 * Applies the player's choice of faction and moves on to the base. ConfirmSwitch passes the choice
 * to SwitchFaction, which updates the wallet, then closes the screen and requests the base mode.
 * CanClose returns false, so the screen relies on that answer.
 */
namespace Ironvale.Game.UI;

/// <summary>Asks a new player which faction to go on with.</summary>
public sealed class ChooseFactionScreen : Screen
{
    private static readonly TutorialKey[] s_BraskKeys =
    [
        TutorialKey.SecondBattleBrask, TutorialKey.PickNameBrask, TutorialKey.MapBrask, TutorialKey.AchievemntChunkBrask,
        TutorialKey.RadarUnitBrask, TutorialKey.ThirdBattleBrask,
    ];

    private static readonly TutorialKey[] s_SkarnKeys =
    [
        TutorialKey.SecondBattleSkarn, TutorialKey.PickNameSkarn, TutorialKey.MapSkarn, TutorialKey.AchievemntChunkSkarn,
        TutorialKey.RadarUnitSkarn, TutorialKey.ThirdBattleSkarn,
    ];

    private Faction m_SelectedFaction;

    /// <summary>Plays as this faction and marks the other one's early chunks as done.</summary>
    public static void SwitchFaction(Faction faction)
    {
        PlayerWallet wallet = PlayerWallet.Get()!;
        if (wallet.GetPlayerFaction() != faction)
            wallet.SetPlayerFaction(faction);
        // Choosing Brask adds the six Skarn keys, and the reverse; another faction adds none. This
        // happens even if the wallet already had the chosen faction, because only the setter is
        // conditional.
        TutorialKey[] skipped = faction switch { Faction.Brask => s_SkarnKeys, Faction.Skarn => s_BraskKeys, _ => [] };
        wallet.AddTutorialKeys(Array.ConvertAll(skipped, static key => (int)key));
    }

    public override bool CanClose() => false;

    public void ConfirmSwitch(bool isBrask)
    {
        m_SelectedFaction = isBrask ? Faction.Brask : Faction.Skarn;
        SwitchFaction(m_SelectedFaction);
        Close();
        Modes.Request(GameMode.Base);
    }
}
