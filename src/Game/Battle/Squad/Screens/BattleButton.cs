/*
 * Keeps the battle button's look in step with the squad and reacts to clicks. Refresh stores the
 * manager's verdict in m_CantBattleReason, and CanStart derives from it whether a click starts the
 * battle or shows a tooltip. PostLoadUpdate asks for the verdict again on each update and repaints
 * when it differs from the stored one. PreBattleManager, PlayerWallet and the authored controls
 * must exist by PostLoadStart.
 */
namespace Ironvale.Game.UI;

/// <summary>Starts the battle, or explains why the equipped squad can't fight.</summary>
public sealed class BattleButton : LoadingClientBehaviour
{
    private static readonly Color s_Grey = new(.5f, .5f, .5f, 1);

    private CantBattleReason m_CantBattleReason;

    [Authored] private Button m_Button = null!;
    [Authored] private Image m_BackgroundImage = null!;
    [Authored] private Image m_ButtonImage = null!;

    /// <summary>The tutorial leads the player through some battles with an injured squad.</summary>
    private bool CanStart => m_CantBattleReason == CantBattleReason.None || (m_CantBattleReason == CantBattleReason.NeedResupply && IsOnRails());

    /// <summary>
    /// Without a tutorial player the comparison with true yields false, so NeedResupply then blocks
    /// the start.
    /// </summary>
    public static bool IsOnRails() => TutorialChunkPlayer.Get()?.GetCurrent().IsOnRails() == true;

    public Vector3 GetTooltipLocation() => Tips.Above(m_ButtonImage.Rect);

    public void OnButtonClicked()
    {
        // The squad may have changed since the last update, so the verdict is renewed before
        // CanStart picks the sound and the action.
        Refresh();
        AudioManager.Instance?.PlayButtonSound(CanStart ? AudioManager.ButtonType.START_BATTLE : AudioManager.ButtonType.TOGGLE);
        if (CanStart)
            PreBattleManager.Get()!.EquipCards();
        else
            Tips.ShowSmall("CANT_BATTLE_TOOLTIP", GetTooltipLocation(), PreBattleManager.GetLocalizedCantBattleString(m_CantBattleReason));
    }

    protected override void PostLoadStart()
    {
        m_Button.Clicked.Add(OnButtonClicked);
        Refresh();
    }

    protected override void PostLoadUpdate()
    {
        // Comparing first avoids looking up the sprite and setting the colours again while the
        // reason stays the same.
        if (PreBattleManager.Get()!.GetCantBattleReason() != m_CantBattleReason)
            Refresh();
    }

    private void Refresh()
    {
        // Assigned before anything is painted, because CanStart reads this field.
        m_CantBattleReason = PreBattleManager.Get()!.GetCantBattleReason();
        bool isBrask = PlayerWallet.Get()!.GetPlayerFaction() == Faction.Brask;

        // Not disabled, because a click explains what is missing.
        m_ButtonImage.Sprite = Sprites.Find(CanStart ? "Primary" : "Primary_Disabled");
        m_Button.Object.GetBelow<Text>()!.Color = CanStart ? Skin.Inks.OnAccent : Control.DisabledTextColor;
        Util.ColorPreset ofFaction = isBrask ? Util.ColorPreset.BraskYellow : Util.ColorPreset.SkarnRed;
        m_BackgroundImage.Color = CanStart ? Util.GetColorPreset(ofFaction) : s_Grey;
    }
}
