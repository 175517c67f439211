/*
 * Adds a unit section to the simple popup. Setup lets the base class fill the common parts, then
 * hides the section, and SetUnitUI shows it again only for a card that is a SoldierData.
 */
namespace Ironvale.Game;

/// <summary>Presents a news item about a unit, with the unit's story, statistics and abilities.</summary>
public sealed class NewsCardPopup : NewsSimplePopup
{
    [Authored] public SceneObject? UnitLayout { get; private set; }
    [Authored] public Text? Story { get; private set; }
    [Authored] public Text? HP { get; private set; }
    [Authored] public Text? DPS { get; private set; }
    [Authored] public Text? Range { get; private set; }
    [Authored] public Text? Speed { get; private set; }
    [Authored] public UnitAbilities? Abilities { get; private set; }

    public override void Setup(NewsItem item)
    {
        base.Setup(item);
        // The popup is reused, so without this an item that names no unit would still show the
        // previous one.
        UnitLayout!.Active = false;
        if (item.PrefabStyle == NewsType.unit && item.CharacterID.Length > 0)
            SetUnitUI(item.CharacterID);
    }

    public void SetUnitUI(string cardName)
    {
        // An unknown card, or one of another kind, leaves the section hidden after Setup.
        if (CardDB.GetCardDataByName(cardName) is not SoldierData soldier)
            return;
        UnitLayout!.Active = true;
        SetSoldierUI(soldier);
    }

    public void SetSoldierUI(SoldierData soldier)
    {
        LocUtil.LocalizeAndAssignText(Story, soldier.m_TextStory);
        LocUtil.AssignText(HP, Core.Util.FormatNumber(soldier.m_HP, 0));
        // At most one decimal is shown: 12.34 becomes 12.3, and 5 stays 5.
        LocUtil.AssignText(DPS, soldier.m_DPS.ToString("0.#", NumberFormat.Spaced));
        LocUtil.AssignText(Range, soldier.m_AtkRng.ToString("0.#", NumberFormat.Spaced));
        LocUtil.AssignText(Speed, soldier.m_Speed.ToString("0.#", NumberFormat.Spaced));
        Abilities!.Initialize(soldier);
    }
}
