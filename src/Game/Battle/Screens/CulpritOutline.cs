namespace Ironvale.Game.UI;

/// <summary>Outlines an enemy in red for a moment: they have beaten a squad, or are about to.</summary>
public sealed class CulpritOutline : Behaviour
{
    private float m_Seconds;

    /// <summary>
    /// Shows the whole headquarters for the gun on their roof. Does nothing while the player aims a spell at them, whose colour says whether it can be
    /// cast.
    /// </summary>
    public static void Show(Unit culprit, float seconds)
    {
        culprit = UnitManager.Get()!.GetAllBuildings().FirstOrDefault(building => Carries(building, culprit)) ?? culprit;
        if (culprit.Object.Get<UnitSelection>() is not { Color: UnitSelection.HighlightColor.None or UnitSelection.HighlightColor.Invalid })
            return;
        CulpritOutline outline = culprit.Object.Get<CulpritOutline>() ?? culprit.Object.Add<CulpritOutline>();
        outline.m_Seconds = MathF.Max(outline.m_Seconds, seconds);
        outline.Enabled = true;
        UnitSelection.SetColor(culprit.Object, UnitSelection.HighlightColor.Invalid);
    }

    private static bool Carries(Unit? building, Unit gun) => building is BuildingUnit home && home.GetBuildingData()?.IsHQ() == true
        && home.GetProcessor().GetPassives().Any(passive => passive is HQSlotPassive2 slot && slot.GetSpawnedUnit() == gun);

    protected override void EachFrame()
    {
        m_Seconds -= Time.Step;
        if (m_Seconds > 0)
            return;
        Enabled = false;

        // A spell that is being aimed may have given it another colour since.
        if (Get<UnitSelection>()?.Color == UnitSelection.HighlightColor.Invalid)
            UnitSelection.SetColor(Object, UnitSelection.HighlightColor.None);
    }
}
