using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>A card's portrait, with a mark while its squad is soaked.</summary>
public sealed class SimpleUnitPanel : LoadingClientBehaviour
{
    private RosterUnit? m_Unit;
    private CardData? m_Data;

    [Authored] public Image? PortraitImage { get; private set; }
    [Authored] public SceneObject? InjuredGradient { get; private set; }
    [Authored] public SceneObject? InjuredTimerBG { get; private set; }
    [Authored] public Material? InjuredMaterial { get; private set; }

    public void Initialize(CardData card)
    {
        PortraitImage!.Sprite = SpriteLoader.GetImage(card.m_CoreID);
        m_Data = card;
    }

    public void Initialize(CardData card, bool injured)
    {
        Initialize(card);
        if (m_Unit == null)
        {
            m_Unit = new RosterUnit();
            m_Unit.Init(card.m_ID, 1);
        }

        if (injured && !m_Unit.IsInjured())
            m_Unit.Injure();
        InjuredGradient?.Active = injured;
        InjuredTimerBG?.Active = false;
    }

    /// <summary>Bound to the portrait.</summary>
    public void ClickIcon(RectTransform element)
    {
        if (m_Data != null)
            Tips.Show($"UNIT_PANEL_ICON_{element.Object.Id}", element, m_Data.GetTextName(), m_Data.GetTextDescription());
    }

    /// <summary>Links to the card's screen, where it can be dried out.</summary>
    public void ShowInjuryTooltip()
    {
        if (m_Data == null || !TryFindUnit())
            return;
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.TOOLTIP);
        ScreenManager.Get().OpenScreen<UnitInfoScreen>(ScreenType.UnitInfoScreen, Reinitialize)?.Initialize(m_Unit!);
        ShowBattleStars(false);
    }

    public void Reinitialize()
    {
        if (m_Data != null && TryFindUnit())
            Initialize(m_Data, m_Unit!.IsInjured());
        ShowBattleStars(true);
    }

    protected override void TimeSlicedPostLoadUpdate()
    {
        if (m_Unit == null)
            return;
        bool isInjured = m_Unit.IsInjured();
        InjuredGradient?.Active = isInjured;
        if (InjuredMaterial != null)
            PortraitImage!.SharedMaterial = isInjured ? InjuredMaterial : null;
    }

    private static void ShowBattleStars(bool shown) => UI.BattleRewards.GetIfOpen()?.ToggleStarsPanel(shown);

    /// <summary>Finds the player's card of this name; spells get no mark.</summary>
    private bool TryFindUnit()
    {
        if (PlayerWallet.Get()?.GetRosterItemByName(m_Data!.m_Name) is not { } card)
            return false;
        m_Unit = card as RosterUnit;
        return m_Unit != null;
    }
}
