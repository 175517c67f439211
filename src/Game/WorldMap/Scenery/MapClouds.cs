/*
 * Lays one flat card of cloud over each map area that the radar does not reveal. Creation makes
 * the meshes, texture and material that all the clouds share; then the Gather coroutine waits
 * until the map has loaded and compares the present radar level with the one saved at the last
 * visit. Clouds that stay enter m_Drifting, which EachFrame sways, while those over newly cleared
 * areas go to Lift, which carries them off and destroys them.
 */
using System.Collections;
using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>Covers the hidden areas with clouds, and lifts those that the radar has cleared since the player's last visit.</summary>
public sealed class MapClouds : Behaviour
{
    private const float DRIFT = .14f;

    /// <summary>Low enough to leave the landmarks behind it in view, and as far south as the camera's angle shifts it north.</summary>
    private const float HEIGHT = .72f, SOUTH = .52f;

    /// <summary>From north to south; a bank stays inside its hexagon.</summary>
    private const float DEPTH = 2;
    private const int SORTING_ORDER = 1;

    private const float LIFT_DELAY = .6f, LIFT_SECONDS = 2.2f, LIFT_HEIGHT = 4;

    /// <summary>Before the first visit even the headquarters is covered.</summary>
    private const int NEVER_SEEN = -2;

    /// <summary>
    /// With the resting place of each. A cloud that lifts must stay out of this list, or EachFrame
    /// would put it back there.
    /// </summary>
    private readonly List<(Transform Cloud, Vector3 Home)> m_Drifting = [];

    private Mesh[] m_Banks = [];
    private Texture m_Texture = null!;
    private Material m_Material = null!;

    protected override void WhenCreated()
    {
        m_Banks = [.. Enumerable.Range(0, CloudTexture.BANKS).Select(MakeBank)];
        // An island that is not dressed gets a single pixel, which spares the making of the real
        // texture.
        m_Texture = HomeIsland.IsDressed ? CloudTexture.Make() : new Texture(1, 1);
        m_Material = new Material("Brask/Map/Clouds");
        m_Material.SetTexture("_MainTex", m_Texture);
    }

    protected override void WhenStarted() => Run(Gather());

    protected override void EachFrame()
    {
        // The offset is added to the resting place, not to the last position, so errors cannot add
        // up. The place within the sine keeps neighbours out of step.
        foreach ((Transform cloud, Vector3 home) in m_Drifting)
            cloud.Position = home + Vector3.UnitX * (DRIFT * (float)Math.Sin(Time.Now * .3 + home.Z + home.X * .3f));
    }

    protected override void WhenDestroyed()
    {
        Array.ForEach(m_Banks, World.DestroyNow);
        World.DestroyNow(m_Texture);
    }

    private static Mesh MakeBank(int number)
    {
        const float HALF_WIDTH = DEPTH * CloudTexture.ASPECT / 2, HALF_DEPTH = DEPTH / 2;
        // Each mesh shows one upright strip of the shared texture: of four banks, number 1 would
        // span .25 to .5.
        float west = number / (float)CloudTexture.BANKS, east = (number + 1f) / CloudTexture.BANKS;
        var mesh = new Mesh
        {
            Name = "Clouds",
            Vertices =
                [new(-HALF_WIDTH, 0, -HALF_DEPTH), new(-HALF_WIDTH, 0, HALF_DEPTH), new(HALF_WIDTH, 0, HALF_DEPTH), new(HALF_WIDTH, 0, -HALF_DEPTH)],
            Uv = [new(west, 0), new(west, 1), new(east, 1), new(east, 0)],
        };
        mesh.SetTriangles([0, 1, 2, 0, 2, 3]);
        mesh.Upload();
        return mesh;
    }

    /// <summary>The radar shows land a level ahead, but not what stands on it.</summary>
    private static bool IsCovered(WorldArea area, int radarLevel) => area.Data.m_AreaRadarLvl > radarLevel + (area.IsCampaignRegion ? 0 : 1);

    private static IEnumerator Lift(Transform cloud)
    {
        Vector3 from = cloud.Position, away = new(MathF.CopySign(2, from.X), LIFT_HEIGHT, 0), size = cloud.LocalScale;
        // Clouds leave from the origin outwards: at a distance of 10, the wait is .6 + .6 = 1.2
        // seconds.
        yield return Wait.Seconds(LIFT_DELAY + from.Length() * .06f);
        for (float share = 0; share < 1; share += Time.Step / LIFT_SECONDS)
        {
            // The square makes it start slowly: at half the time it has gone a quarter of the way.
            cloud.Position = from + away * share * share;
            cloud.LocalScale = size * Maths.Smooth(1, 0, share);
            yield return null;
        }

        World.Destroy(cloud.Object);
    }

    private IEnumerator Gather()
    {
        yield return Wait.Until(static () => WorldMapManager.Get() is { IsPostLoad: true });
        WorldMapManager map = WorldMapManager.Get()!;
        string key = $"MapRadarSeen{PlayerWallet.Get()!.GetPlayerFaction()}";
        // Must be read before the new level is stored, or nothing would ever lift. The default of
        // -2 puts the limit for areas outside the campaign at -1, so that even level 0 counts as
        // covered; with -1 it would not.
        int seen = Prefs.GetInt(key, NEVER_SEEN);
        Prefs.SetInt(key, map.GetRadarLevel());
        foreach (WorldArea area in map.GetAreas())
        {
            if (IsCovered(area, map.GetRadarLevel()))
            {
                Transform cloud = Cover(area);
                m_Drifting.Add((cloud, cloud.Position));
            }
            else if (IsCovered(area, seen))
            {
                // An area that was already clear at the last visit gets no cloud at all.
                Run(Lift(Cover(area)));
            }
        }
    }

    private Transform Cover(WorldArea area)
    {
        int id = area.Data.m_AreaID;
        SceneObject cloud = World.Create("Clouds", Transform);
        cloud.Add<MeshFilter>().Shared = m_Banks[id % m_Banks.Length];
        MeshRenderer renderer = cloud.Add<MeshRenderer>();
        renderer.SharedMaterial = m_Material;
        renderer.SortingOrder = SORTING_ORDER;
        renderer.CastShadows = false;
        cloud.Transform.Position = area.GetTransform().Position + new Vector3(0, HEIGHT + .1f * ModelMaths.Chance(id, 1), -SOUTH);
        cloud.Transform.LocalScale = new Vector3(.85f + .25f * ModelMaths.Chance(id, 3));
        return cloud.Transform;
    }
}
