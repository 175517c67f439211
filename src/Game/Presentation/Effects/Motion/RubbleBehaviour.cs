namespace Ironvale.Game;

/// <summary>The rubble of a destroyed building, with the remains of its model on top.</summary>
public class RubbleBehaviour : Behaviour
{
    public Template[] m_RubblePrefab = [];

    /// <summary>Places one of the templates, picked at random, where the unit is.</summary>
    public void Leave(Unit unit)
    {
        if (m_RubblePrefab.Length == 0 || m_RubblePrefab[Rng.Shared.Int(0, m_RubblePrefab.Length)] is not { } rubble)
            return;

        SceneObject heap = World.Copy(rubble, unit.GetPosition(), unit.GetRotation());
        if (Host.Options.Headless || unit is not BuildingUnit building || !LeavesRuin(building))
            return;
        if (unit.Get<BuildingDamageEffects>() is not { } damage || damage.GetIntactModel() is not { } intact)
            return;
        bool isHeadquarters = building.GetBuildingData()?.IsHQ() == true;
        if (!isHeadquarters)
            heap.Transform.Rotation = Collapse.Turn(heap.Transform);
        damage.Reveal(DamagedModels.AddRuin(heap, intact));
        RuinFloor.Add(heap, intact);
        RuinSettling.Begin(heap, intact, isHeadquarters);
    }

    /// <summary>Walls and traps only leave a few stones.</summary>
    internal static bool LeavesRuin(BuildingUnit building) => building.GetBuildingData()?.m_Role is not (BuildingRole.Wall or BuildingRole.Trap);
}
