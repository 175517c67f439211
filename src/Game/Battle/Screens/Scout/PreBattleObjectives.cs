/*
 * Copies a marker over each building whose objective has a prefab, and shows the interface
 * elements of the objectives that the base has. Initialize starts by removing the earlier markers,
 * which m_Stars keeps for that purpose; DestroyStars also serves alone, when the battle starts.
 */
namespace Ironvale.Game.UI;

/// <summary>Puts markers over the buildings that bring a star or hold loot.</summary>
public sealed class PreBattleObjectives : Behaviour
{
    private readonly List<SceneObject> m_Stars = [];

    [Authored] private List<ObjectiveData> m_Objectives = [];

    public void Initialize(IEnumerable<BuildingUnit> buildings)
    {
        // The scout screen calls this at each opening, and markers would pile up without it.
        DestroyStars();
        HashSet<VictoryConditions.Objective> found = [];
        foreach (BuildingUnit building in buildings)
        {
            foreach (ObjectiveBehaviour objective in building.Object.GetAll<ObjectiveBehaviour>())
            {
                // Noted even if no prefab is found, because the interface element below depends on
                // the objective alone.
                found.Add(objective.GetObjective());
                if (m_Objectives.Find(data => data.GetObjective() == objective.GetObjective())?.GetPrefab() is { } prefab)
                    AddMarker(prefab, building);
            }
        }

        // Elements are switched off as well as on, so nothing stays from an earlier call.
        foreach (ObjectiveData data in m_Objectives)
            data.GetUiElement()?.Active = found.Contains(data.GetObjective());
    }

    public void DestroyStars()
    {
        m_Stars.ForEach(static marker => World.Destroy(marker));
        m_Stars.Clear();
    }

    private void AddMarker(Template prefab, BuildingUnit building)
    {
        SceneObject marker = World.Copy(prefab, Transform);
        marker.Get<Core.UI.UIWorldAnchor>()!.Anchor(building.GetTop());
        m_Stars.Add(marker);
    }

    public sealed class ObjectiveData
    {
        [Authored] private VictoryConditions.Objective m_Objective = VictoryConditions.Objective.HQ;
        [Authored] private SceneObject? m_UiElement;
        [Authored] private Template? m_Prefab;

        public VictoryConditions.Objective GetObjective() => m_Objective;

        /// <summary>Shown only if the base has such a building.</summary>
        public SceneObject? GetUiElement() => m_UiElement;

        public Template? GetPrefab() => m_Prefab;
    }
}
