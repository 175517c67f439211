/*
 * Fills one card of the tier list with a portrait, a level and a badge that shows a spell's
 * charges or a soldier's action point cost. Initialize draws the card it is given, while
 * InitializeOwn first looks for the player's copy, passes that or the given card to Initialize,
 * and then adjusts level text and tint. Click opens the details of the card kept by the latest
 * Initialize, so a card has to be set before a click.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>One card of the tier list; a click opens its details.</summary>
public sealed class PvpTiersUnitPanel : Behaviour
{
    private SquadData? m_Data;

    [Authored] public RewardFace? Face { get; private set; }
    [Authored] public Text? APCost { get; private set; }
    [Authored] public Image? APImage { get; private set; }
    [Authored] public Text? Level { get; private set; }

    public void Initialize(SquadData card)
    {
        m_Data = card;
        Face!.Show(SpriteLoader.GetImage(card.m_CoreID), card);
        LocUtil.LocalizeAndAssignText(Level, "Text_UNIT_Locked_Level", card.m_Level);
        // A spell with negative charges never runs out, so its badge is hidden; one with 0 charges
        // keeps it.
        APImage!.Object.Active = card is not SpellData { m_Charges: < 0 };
        if (card is SpellData spell)
        {
            APImage.Sprite = SpriteLoader.GetChargesPanel(Rarity.Common);
            LocUtil.LocalizeAndAssignText(APCost, "text_PROGRESS_Readout", spell.m_Charges, spell.m_Charges);
        }
        else if (card is SoldierData soldier)
        {
            APImage.Sprite = SpriteLoader.GetAPPanel(Rarity.Rare);
            LocUtil.AssignText(APCost, $"{soldier.m_CostAP}");
        }
    }

    /// <summary>Shows the player's own card at its level, or greys out one that is yet to be found.</summary>
    public void InitializeOwn(SquadData card)
    {
        IRosterItem? own = PlayerWallet.Get()!.GetRosterItemByName(card.m_Name);
        Initialize(own?.GetSquadData() ?? card);
        // Has to follow Initialize, which writes a level into the same text and would overwrite
        // the notice.
        if (own == null)
            LocUtil.LocalizeAndAssignText(Level, "Text_Tier_NotFound");
        // Set for owned cards too, so that a panel used again loses its grey.
        UI.Util.SetGreyscale(Face!.Portrait!, own == null);
        UI.Util.SetGreyscale(Face.Frame!, own == null);
    }

    public void Click()
    {
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.GENERIC);
        ScreenManager.Get().OpenScreen<UnitInfoScreen>(ScreenType.UnitInfoScreen)?.Initialize(m_Data!);
    }
}
