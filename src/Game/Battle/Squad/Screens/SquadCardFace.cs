namespace Ironvale.Game.UI;

/// <summary>Draws a card for every panel of the squad screen: portrait, level, rank, cost or charges, and whether it needs resupply.</summary>
public sealed class SquadCardFace : Behaviour
{
    private IRosterItem? m_Card;
    private CardState m_Shown;

    [Authored] private CardRarity m_Rarity = null!;
    [Authored] private Image m_PortraitImage = null!;
    [Authored] private Text m_LevelText = null!;
    [Authored] private Image? m_RankImage = null;
    [Authored] private Image m_ApPanelImage = null!;

    /// <summary>A unit's action points or a spell's charges.</summary>
    [Authored] private Text m_ApCostText = null!;

    /// <summary>Shown on an injured unit.</summary>
    [Authored] private SceneObject m_HealTimerContainer = null!;

    /// <summary>Shown on a spell that lacks charges.</summary>
    [Authored] private SceneObject m_ChargesContainer = null!;

    /// <summary>Shown on a spell without any charge, instead of the plate with their number.</summary>
    [Authored] private SceneObject m_ChargesTextContainer = null!;
    [Authored] private Text m_ChargesText = null!;

    public RectTransform Portrait => m_PortraitImage.Rect;

    /// <summary>True if the card was healed, charged or levelled up since it was drawn.</summary>
    public bool IsOutdated => m_Card != null && CardState.Of(m_Card) != m_Shown;

    public void Show(IRosterItem card)
    {
        Show(card.GetSquadData(), card.GetRank(), card.GetCostText());
        m_Card = card;
        m_Shown = CardState.Of(card);
        bool isInNeed = card.NeedsResupply();
        m_HealTimerContainer.Active = isInNeed && card is RosterUnit;
        m_ChargesContainer.Active = isInNeed && card is RosterSpell;
        m_ChargesTextContainer.Active = isInNeed && card is RosterSpell spell && spell.GetCurrentCharges() == 0;
        m_ApPanelImage.Object.Active = !m_ChargesTextContainer.Active;
        LocUtil.AssignText(m_ChargesText, card.GetCostText());
        SetGrey(false);
    }

    /// <summary>Shows a card that the player does not own.</summary>
    public void Show(SquadData row, int rank, string cost)
    {
        m_Card = null;
        m_Rarity.Show(row.m_Rarity);
        m_PortraitImage.Sprite = SpriteLoader.GetImage(row.m_CoreID);
        m_ApPanelImage.Sprite = CardLook.GetCostPlate(row is SpellData);
        LocUtil.AssignText(m_LevelText, $"{row.m_Level}");
        LocUtil.AssignText(m_ApCostText, cost);
        CardLook.ShowRank(m_RankImage, rank);
    }

    /// <summary>For a card that couldn't fight here even if it were dry.</summary>
    public void HideInjury() => m_HealTimerContainer.Active = false;

    /// <summary>A card that needs resupply is always grey.</summary>
    public void SetGrey(bool grey) => Util.SetGreyscale(m_PortraitImage, grey || m_Card?.NeedsResupply() == true);
}
