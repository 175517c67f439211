namespace Ironvale.Game;

/// <summary>
/// Shows its object only if the effect belongs to a large building, such as a headquarters that is hit, and only once in a while: more would
/// hide the fight around it.
/// </summary>
public sealed class FXStructure : FXInterface
{
    private const int LARGE = 4;
    private const float PAUSE = .8f;

    private static double s_LastTime;

    protected override void OnPlay(EngineObject? owner)
    {
        bool isDue = Time.Now - s_LastTime is < 0 or > PAUSE;
        Object.Active = isDue && owner is BuildingUnit building && building.GetData().m_GridSize >= LARGE;
        if (Object.Active)
            s_LastTime = Time.Now;
    }
}
