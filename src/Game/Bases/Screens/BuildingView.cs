namespace Ironvale.Game;

/// <summary>
/// The rotating model on a building screen. Only one is shown at a time; a screen that closes late does not remove its successor's model.
/// </summary>
public sealed class BuildingView : Behaviour
{
    private int m_ModelID = ThreeDBuildingManager.INVALID_ID;

    [Authored] public RawImage? Area { get; private set; }

    public void Show(BuildingData row, bool underConstruction = false) =>
        m_ModelID = ThreeDBuildingManager.Get()?.RequestBuilding(row, Area!, underConstruction) ?? ThreeDBuildingManager.INVALID_ID;

    public void Remove()
    {
        ThreeDBuildingManager.Get()?.RemoveBuilding(m_ModelID);
        m_ModelID = ThreeDBuildingManager.INVALID_ID;
    }
}
