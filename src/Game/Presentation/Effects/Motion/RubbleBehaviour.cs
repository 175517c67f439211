namespace Ironvale.Game;

/// <summary>The rubble of a destroyed building, with the remains of its model on top.</summary>
public class RubbleBehaviour : Behaviour
{
    /// <summary>Keeps rubble from flickering against the skirt it lies on.</summary>
    private const float LIFT = 0.01f;

    public Template[] m_RubblePrefab = [];

    /// <summary>Places one of the templates, picked at random, where the unit is.</summary>
    public void Leave(Unit unit)
    {
        if (m_RubblePrefab.Length == 0 || m_RubblePrefab[Rng.Shared.Int(0, m_RubblePrefab.Length)] is not { } rubble)
            return;

        Vector3 position = unit.GetPosition();
        if (unit.GetData() is BuildingData { m_Role: not (BuildingRole.Resource or BuildingRole.Wall or BuildingRole.Trap) })
            position.Y += BraskUtil.SKIRT_HEIGHT + LIFT;
        SceneObject heap = World.Copy(rubble, position, unit.GetRotation());
        if (Host.Options.Headless || unit is not BuildingUnit building || building.GetBuildingData()?.m_Role is BuildingRole.Wall or BuildingRole.Trap)
            return;
        if (unit.Get<BuildingDamageEffects>()?.GetIntactModel() is not { } intact)
            return;
        DamagedModels.AddRuin(heap, intact);
        RuinFloor.Add(heap, intact, position.Y - unit.GetPosition().Y);
    }
}
