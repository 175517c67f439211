/*
 * Looks the building up once by core ID when the step starts, hands its targeting a priority of
 * 10000, and then polls it on each update until it is gone or dead.
 */
namespace Ironvale.Game;

/// <summary>Makes the attackers prefer a building, and waits until it is destroyed.</summary>
public sealed class DestroyBuildingStep : TutorialStep
{
    private const float PRIORITY = 10000;

    public UnitID m_BuildingCoreID = new();

    private BuildingUnit? m_Building;

    protected override void OnStart()
    {
        base.OnStart();
        m_Building = UnitManager.Get()?.GetAllBuildings().Find(building => building?.GetData().GetCoreID() == m_BuildingCoreID.GetID());
        if (m_Building == null)
            Log.Warning($"{Name} DestroyBuildingStep.OnStart() Cannot find building {m_BuildingCoreID}");
        else
            m_Building.GetTargeting()?.AdjustPriority(PRIORITY);
    }

    protected override void OnUpdate()
    {
        // Existence is tested first, so health is read only from a building that is still there.
        if (!m_Building.Exists() || m_Building.GetHealth().IsDead())
            SetDone();
    }
}
