namespace Ironvale.Game;

/// <summary>Makes a building translucent while somebody is behind it.</summary>
public sealed class BuildingVeil : Behaviour
{
    /// <summary>What is left of it, and the seconds until then.</summary>
    private const float LEAST = .45f, FADING = .15f;

    private BuildingUnit? m_Building;
    private long m_LastFrame;

    /// <summary>Call it in each frame in which somebody is behind these buildings.</summary>
    public static void Show(List<BuildingUnit> buildings)
    {
        foreach (BuildingUnit building in buildings)
        {
            if (!building.Exists())
                continue;
            BuildingVeil veil = building.Get<BuildingVeil>() ?? building.Object.Add<BuildingVeil>();
            veil.m_Building = building;
            veil.m_LastFrame = Time.FrameCount;
        }
    }

    protected override void EachFrame()
    {
        if (m_Building?.Model is not { } model)
            return;
        bool isNeeded = Time.FrameCount - m_LastFrame <= 1 && !m_Building.GetHealth().IsDead();
        model.Opacity = Maths.MoveTowards(model.Opacity, isNeeded ? LEAST : 1, Time.Step * (1 - LEAST) / FADING);
    }
}
