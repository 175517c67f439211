using static Ironvale.Game.UnitSelection;

namespace Ironvale.Game.UI;

/// <summary>
/// An outline that throbs for a moment, around those of the player who call for help, and around an enemy who has beaten a squad. Only the
/// enemy's is red, as that colour tells whose side somebody is on.
/// </summary>
public sealed class AlertOutline : Behaviour
{
    /// <summary>
    /// By how much it is wider than other outlines, at least and at most, as figures have a dark one already. Around the plate of a building, it
    /// would look like a slab.
    /// </summary>
    private const float LEAST_GROWTH = 1, MOST_GROWTH = 1.8f;

    private float m_Seconds;
    private HighlightColor m_Color;

    /// <summary>
    /// Shows the whole headquarters for the gun on their roof. Does nothing while the player aims a spell at them, whose colour says whether it can
    /// be cast.
    /// </summary>
    public static void Show(Unit unit, float seconds)
    {
        unit = UnitManager.Get()!.GetAllBuildings().FirstOrDefault(building => Carries(building, unit)) ?? unit;
        HighlightColor color = unit.GetTeam() == Team.Attacker ? HighlightColor.Endangered : HighlightColor.Invalid;
        if (unit.Object.Get<UnitSelection>() is not { } selection || (selection.Color != HighlightColor.None && selection.Color != color))
            return;
        AlertOutline outline = unit.Object.Get<AlertOutline>() ?? unit.Object.Add<AlertOutline>();
        (outline.m_Seconds, outline.m_Color) = (MathF.Max(outline.m_Seconds, seconds), color);
        outline.Enabled = true;
        UnitSelection.SetColor(unit.Object, color);
    }

    private static bool Carries(Unit? building, Unit gun) => building is BuildingUnit home && home.GetBuildingData()?.IsHQ() == true
        && home.GetProcessor().GetPassives().Any(passive => passive is HQSlotPassive2 slot && slot.GetSpawnedUnit() == gun);

    protected override void EachFrame()
    {
        m_Seconds = VictoryConditions.IsDecided() ? 0 : m_Seconds - Time.Step;
        if (m_Seconds > 0)
        {
            if (Get<BuildingUnit>() == null)
                Get<UnitSelection>()?.Widen(Maths.Lerp(LEAST_GROWTH, MOST_GROWTH, EndangeredSquad.Glow));
            return;
        }

        Enabled = false;

        // A spell that is being aimed may have given it another colour since.
        if (Get<UnitSelection>()?.Color == m_Color)
            UnitSelection.SetColor(Object, HighlightColor.None);
    }
}
