/*
 * Fills the shared part of a building page from a building, and removes its model again on Hide.
 * Show has to run before the built count is tapped, since the tooltip's title reuses the text
 * written then. The count display is static and takes its panel and text as arguments, so it also
 * works with elements of another page.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The common part of building screens: name, level, description, model, stats, abilities and the number built.</summary>
public sealed class BuildingDescription : Behaviour
{
    [Authored] public Text? NameText { get; private set; }
    [Authored] public Text? LevelWord { get; private set; }
    [Authored] public Text? LevelText { get; private set; }
    [Authored] public Text? DescriptionText { get; private set; }
    [Authored] public BuildingView? View { get; private set; }
    [Authored] public UnitAttributes? UnitAttributes { get; private set; }
    [Authored] public UnitAbilities? UnitAbilities { get; private set; }
    [Authored] public SceneObject? BuiltPanel { get; private set; }
    [Authored] public Text? BuiltText { get; private set; }

    public void Show(PlayerBuilding building)
    {
        // Name, description, stats, abilities, model and built count all use this one row, so they
        // agree with each other; only the level text is asked of the building itself.
        BuildingData row = building.GetFinishedData();
        LocUtil.AssignText(NameText, LocUtil.LocalizeUpper(row.m_TextName));
        LocUtil.AssignText(LevelWord, BraskUtil.GetLevelWord(row));
        LocUtil.AssignText(LevelText, building.GetLevelText());
        LocUtil.AssignText(DescriptionText, row.GetTextDescription());
        UnitAttributes!.Initialize(row);
        UnitAbilities!.Initialize(row);
        ShowBuilt(row, BuiltPanel!, BuiltText!);
        View!.Show(row);
    }

    public void Hide() => View!.Remove();

    /// <summary>Hidden until one can be built: "0/0" and "1/0" would look like bugs.</summary>
    internal static void ShowBuilt(BuildingData row, SceneObject panel, Text text)
    {
        int built = PlayerBaseConstructionManager.GetBuiltCountForType(row.m_ID);
        int limit = PlayerBaseConstructionManager.Limits.Get(row);
        // With a limit of 3, counts from 0 to 3 show the panel. A limit of 0, a count above the
        // limit or a headquarters hides it.
        panel.Active = !row.IsHQ() && limit > 0 && built <= limit;
        LocUtil.AssignText(text, $"{built}/{limit}");
    }

    /// <summary>Bound to the count of built buildings.</summary>
    public void ClickBuilt(RectTransform element) => Tips.Show(
        $"BUILDING_BUILT_{element.Object.Id}", element, LocUtil.Localize("Text_TIP_Built_Title", BuiltText!.Value), LocUtil.Localize("Text_TIP_Built_Desc"));

    /// <summary>The element completes the tooltip's id.</summary>
    public static void ExplainHeadquarters(string idPrefix, RectTransform element) => Tips.Show(
        idPrefix + element.Object.Id, element,
        LocUtil.Localize(PlayerWallet.Get()!.GetPlayerFaction() == Faction.Brask ? "Text_BBUILD_HQ" : "Text_SBUILD_HQ"), LocUtil.Localize("Text_TIP_HQ_Desc"));
}
