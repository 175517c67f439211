using System.Collections;

namespace Ironvale.Game;

/// <summary>Covers the hidden areas with clouds, and lifts those that the radar has cleared since the player's last visit.</summary>
public sealed class MapClouds : Behaviour
{
    private const float HEIGHT = .95f, DRIFT = .14f;
    private const float LIFT_DELAY = .6f, LIFT_SECONDS = 2.2f, LIFT_HEIGHT = 4;

    /// <summary>Before the first visit even the headquarters is covered.</summary>
    private const int NEVER_SEEN = -2;

    private readonly List<(Transform Cloud, Vector3 Home)> m_Drifting = [];

    [Authored] private Template[] m_Banks = [];

    protected override void WhenStarted() => Run(Gather());

    protected override void EachFrame()
    {
        foreach ((Transform cloud, Vector3 home) in m_Drifting)
            cloud.Position = home + Vector3.UnitX * (DRIFT * (float)Math.Sin(Time.Now * .3 + home.Z + home.X * .3f));
    }

    private static IEnumerator Lift(Transform cloud)
    {
        Vector3 from = cloud.Position, away = new(MathF.CopySign(2, from.X), LIFT_HEIGHT, 0), size = cloud.LocalScale;
        yield return Wait.Seconds(LIFT_DELAY + from.Length() * .06f);
        for (float share = 0; share < 1; share += Time.Step / LIFT_SECONDS)
        {
            cloud.Position = from + away * share * share;
            cloud.LocalScale = size * Maths.Smooth(1, .25f, share);
            yield return null;
        }

        World.Destroy(cloud.Object);
    }

    private IEnumerator Gather()
    {
        yield return Wait.Until(static () => WorldMapManager.Get() is { IsPostLoad: true });
        WorldMapManager map = WorldMapManager.Get()!;
        string key = $"MapRadarSeen{PlayerWallet.Get()!.GetPlayerFaction()}";
        int seen = Prefs.GetInt(key, NEVER_SEEN);
        Prefs.SetInt(key, map.GetRadarLevel());
        foreach (WorldArea area in map.GetAreas())
        {
            if (area.GetState() == WorldArea.State.Hidden)
            {
                Transform cloud = Cover(area);
                m_Drifting.Add((cloud, cloud.Position));
            }
            else if (area.Data.m_AreaRadarLvl > seen + 1)
            {
                Run(Lift(Cover(area)));
            }
        }
    }

    private Transform Cover(WorldArea area)
    {
        int id = area.Data.m_AreaID;
        Transform cloud = World.Copy(m_Banks[id % m_Banks.Length], Transform).Transform;
        cloud.Position = area.GetTransform().Position + Vector3.UnitY * (HEIGHT + .35f * ModelMaths.Chance(id, 1));
        cloud.Euler = new Vector3(0, 360 * ModelMaths.Chance(id, 2), 0);
        cloud.LocalScale = new Vector3(.85f + .3f * ModelMaths.Chance(id, 3));
        return cloud;
    }
}
