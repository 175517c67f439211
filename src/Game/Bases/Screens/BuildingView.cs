namespace Ironvale.Game;

/// <summary>
/// The turning model on a page about a building. Only one is seen at a time; a page that closes late doesn't take away
/// the model of the page that came after it.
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
