namespace Ironvale.Game.UI;

/// <summary>A red outline that throbs for a moment, around who calls for help, and around an enemy who has beaten a squad.</summary>
public sealed class RedOutline : Behaviour
{
    /// <summary>
    /// By how much it is wider than other outlines, at least and at most, as figures have a dark one already. Around the plate of a building, it would
    /// look like a slab.
    /// </summary>
    private const float LEAST_GROWTH = 1.8f, MOST_GROWTH = 2.8f;

    private float m_Seconds;

    /// <summary>
    /// Shows the whole headquarters for the gun on their roof. Does nothing while the player aims a spell at them, whose colour says whether it can be
    /// cast.
    /// </summary>
    public static void Show(Unit unit, float seconds)
    {
        unit = UnitManager.Get()!.GetAllBuildings().FirstOrDefault(building => Carries(building, unit)) ?? unit;
        if (unit.Object.Get<UnitSelection>() is not { Color: UnitSelection.HighlightColor.None or UnitSelection.HighlightColor.Invalid })
            return;
        RedOutline outline = unit.Object.Get<RedOutline>() ?? unit.Object.Add<RedOutline>();
        outline.m_Seconds = MathF.Max(outline.m_Seconds, seconds);
        outline.Enabled = true;
        UnitSelection.SetColor(unit.Object, UnitSelection.HighlightColor.Invalid);
    }

    private static bool Carries(Unit? building, Unit gun) => building is BuildingUnit home && home.GetBuildingData()?.IsHQ() == true
        && home.GetProcessor().GetPassives().Any(passive => passive is HQSlotPassive2 slot && slot.GetSpawnedUnit() == gun);

    protected override void EachFrame()
    {
        m_Seconds -= Time.Step;
        if (m_Seconds > 0)
        {
            if (Get<BuildingUnit>() == null)
                Get<UnitSelection>()?.Widen(Maths.Lerp(LEAST_GROWTH, MOST_GROWTH, EndangeredSquad.Glow));
            return;
        }

        Enabled = false;

        // A spell that is being aimed may have given it another colour since.
        if (Get<UnitSelection>()?.Color == UnitSelection.HighlightColor.Invalid)
            UnitSelection.SetColor(Object, UnitSelection.HighlightColor.None);
    }
}
