/*
 * Fills one cell of a screen with either an ability or a spell. The two Initialize overloads with
 * a row set the fields of their kind, clear those of the other and hand over to Show, which
 * decides on the lock and fills icon and texts; the overload without arguments hides the cell.
 * ClickIcon later reads the stored row and lock to open a tooltip, which GetTooltip also builds
 * for callers without a button.
 */
using System.Globalization;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Shows an ability or a leader's spell: its icon, name and unlock level.</summary>
public sealed class AbilityButton : Behaviour
{
    private int m_UnlockedLevel = -1;
    private bool m_Locked;
    private AbilityData? m_AbilityData;
    private AbilityData? m_NextAbilityData;
    private SpellData? m_SpellData;
    private SpellData? m_NextSpellData;
    /// <summary>
    /// The picture that this object's own image has on creation; Clear puts it on the icon.
    /// </summary>
    private Sprite? m_EmptySprite;

    [Authored] public Image? SkillIcon { get; private set; }
    [Authored] public Image? Selected { get; private set; }
    [Authored] public Text? AbilityName { get; private set; }

    /// <summary>Lies on a plate.</summary>
    [Authored] public Text? CostAP { get; private set; }

    /// <summary>Replaces the icon while the ability is locked.</summary>
    [Authored] public Sprite? LockedSprite { get; private set; }
    [Authored] public Text? LockedLevel { get; private set; }
    [Authored] public Text? AbilityDescription { get; private set; }

    /// <summary>
    /// At most one of the two is set; null before the first Initialize with a row.
    /// </summary>
    private CardData? Row => m_AbilityData ?? (CardData?)m_SpellData;

    /// <summary>Hides the unused cell.</summary>
    public void Initialize() => Object.Active = false;

    public void Initialize(AbilityData row, AbilityData? next, int currentLevel, int unlockLevel)
    {
        m_AbilityData = row;
        m_NextAbilityData = next;
        m_SpellData = null;
        m_NextSpellData = null;
        // Abilities show no cost, so the plate is hidden together with its text, by way of the
        // text's parent.
        CostAP?.Transform.Parent!.Object.Active = false;
        Show(row, currentLevel, unlockLevel);
    }

    public void Initialize(SpellData row, SpellData? next, int currentLevel, int unlockLevel)
    {
        // Row prefers the ability, so one left over from an earlier use of the cell would hide the
        // spell in tooltips.
        m_AbilityData = null;
        m_NextAbilityData = null;
        m_SpellData = row;
        m_NextSpellData = next;
        CostAP?.Transform.Parent!.Object.Active = row.m_CostAP > 0;
        LocUtil.AssignText(CostAP, row.m_CostAP.ToString(CultureInfo.InvariantCulture));
        Show(row, currentLevel, unlockLevel);
    }

    /// <summary>Lays a leader's spells on a row of buttons and hides the remaining ones.</summary>
    public static void ShowSpells(AbilityButton[] buttons, SoldierData leader, int rank)
    {
        List<int> ids = [];
        leader.GetSpells(rank, ids);
        // Ids without a row are dropped before the layout, so they leave no gap between the
        // buttons.
        SpellData[] spells = [.. ids.Select(static id => SpellDB.Get(id)).OfType<SpellData>()];
        for (int i = 0; i < buttons.Length; i++)
        {
            // A spell's own level is its unlock level: at leader level 5, a spell of level 7 shows
            // as locked. With 3 spells and 5 buttons the last two are hidden; spells beyond the
            // last button are not shown.
            if (i < spells.Length)
                buttons[i].Initialize(spells[i], null, leader.m_Level, spells[i].m_Level);
            else
                buttons[i].Initialize();
        }
    }

    public void SetSelected(bool selected) => Selected?.Object.Active = selected;

    public void Clear() => SkillIcon!.Sprite = m_EmptySprite;

    public AbilityData? GetAbilityData() => m_AbilityData;

    public AbilityData? GetNextAbilityData() => m_NextAbilityData;

    public SpellData? GetSpellData() => m_SpellData;

    public SpellData? GetNextSpellData() => m_NextSpellData;

    /// <summary>Bound to the cell.</summary>
    public void ClickIcon(RectTransform element)
    {
        if (Row is not { } row || TooltipScreen.Get() is not { } layer)
            return;
        // The object's id keeps the tooltips of several cells apart.
        SimpleTooltipData data = GetTooltip($"ABILIY_BUTTON_{element.Object.Id}", element, row);
        // A locked cell tells the level that unlocks it in place of the description, drops the
        // icon and opens in the medium tooltip.
        if (m_Locked)
        {
            data.description = LocUtil.Localize("Text_UNIT_Locked_Desc", m_UnlockedLevel);
            data.iconSprite = null;
        }
        (m_Locked ? layer.MedTip : layer.LargeTip)?.OpenTooltip(data);
    }

    /// <summary>The tooltip of an ability or a spell, with its icon and stat lines.</summary>
    public static SimpleTooltipData GetTooltip(string id, RectTransform element, CardData row)
    {
        SimpleTooltipData data = Tips.DataOf(id, element, row.GetTextName(), row.GetTextDescription());
        // The tooltip has four stat lines. With two stats the other two stay empty, and a fifth
        // stat would be left out.
        string[] lines = [.. StatsOf(row).Select(static line => LocUtil.Localize("Text_TIP_Ability_Format1", line.Name, line.Value, ""))];
        data.stat1 = Line(0);
        data.stat2 = Line(1);
        data.stat3 = Line(2);
        data.stat4 = Line(3);
        data.iconSprite = SpriteLoader.GetImage(row.m_CoreID);
        return data;

        string Line(int index) => lines.ElementAtOrDefault(index) ?? "";
    }

    /// <summary>
    /// The row must be a spell or an ability; the cast throws for other rows.
    /// </summary>
    private static List<StatLine> StatsOf(CardData row) => row is SpellData spell ? spell.GetStats() : ((AbilityData)row).GetStats();

    protected override void WhenCreated() => m_EmptySprite = Get<Image>()?.Sprite;

    private void Show(CardData row, int currentLevel, int unlockLevel)
    {
        // Reaching the unlock level is enough: level 5 opens what unlocks at 5.
        m_Locked = currentLevel < unlockLevel;
        m_UnlockedLevel = unlockLevel;
        Object.Active = true;
        LocUtil.AssignText(AbilityName, row.GetTextName());
        LocUtil.AssignText(AbilityDescription, row.GetTextDescription());
        // Without an authored lock picture, a locked cell keeps the row's own icon.
        SkillIcon!.Sprite = m_Locked && LockedSprite != null ? LockedSprite : SpriteLoader.GetImage(row.m_CoreID);
        LockedLevel?.Object.Active = m_Locked;
        LocUtil.AssignText(LockedLevel, LocUtil.Localize("Text_UNIT_Locked_Level", unlockLevel));
        // Cells are reused, so a selection must not carry over to the new content.
        SetSelected(false);
    }
}
