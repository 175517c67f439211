/*
 * Builds an island's scene objects from its makings: shader values, ground, sea and sun, and two
 * cameras that look straight down. Parts lists the building steps without running them, so that
 * Stand can take them in one go while LoadingUpdate spreads them over frames. AddGround sets up a
 * camera that renders the lit ground into a texture, and LightGround repeats that whenever Work
 * finds m_IsLightStale set. Objects made through Add are children of the island.
 */
namespace Ironvale.Game.Island;

/// <summary>The objects an island consists of.</summary>
public sealed partial class HomeIsland
{
    private const float SUN_HEIGHT = 60;
    private const int LIT_SIZE = 2048;

    private Camera m_Lighter = null!;
    /// <summary>
    /// Filled by AddGround and destroyed in WhenDestroyed. Shore and waves belong here too,
    /// although AddSea is what uses them.
    /// </summary>
    private Texture[] m_Textures = [];
    /// <summary>
    /// Set by the sun and by new paint, cleared by Work just before it renders, so several changes
    /// between two renders cost only one.
    /// </summary>
    private bool m_IsLightStale;

    /// <summary>Sees everything before the player does: what is drawn for the first time takes long, even in a tiny picture.</summary>
    private Camera? m_Glance;

    /// <summary>
    /// Asks for no paint or plants, unlike LoadingUpdate, which ends with Refresh; whoever uses
    /// Create has to call Refresh as well.
    /// </summary>
    private void Stand(IslandMakings makings)
    {
        m_Makings = makings;
        foreach (Action add in Parts(makings))
            add();
    }

    /// <summary>
    /// Daylight comes first, so that the shader values are set before the glance camera draws the
    /// first object.
    /// </summary>
    private Action[] Parts(IslandMakings makings) =>
        [() => Daylight.Shine(m_Settings.Light, m_Settings.Sea), () => AddGround(makings), () => AddSea(makings), AddSun];

    private void AddGlance()
    {
        m_Glance = Add("Glance").Add<Camera>();
        // Stays disabled because EachFrame renders it by hand, until PostLoadStart destroys it.
        // While loading, each new part is thus drawn soon after it is added.
        m_Glance.Enabled = false;
        m_Glance.Target = new RenderTexture(64, 64, name: "Glance");
        LookDown(m_Glance);
    }

    private void AddSun()
    {
        Sun sun = Add("Sun").Add<Sun>();
        sun.Transform.Position = new Vector3(4, 0, 2);
        // The target lies one unit from the sun object, opposite to Daylight.Sun, so it faces the
        // way the light travels.
        sun.Transform.LookAt(sun.Transform.Position - Daylight.Sun);
        sun.StandingChanged += () => m_IsLightStale = true;
    }

    /// <summary>The paint is lit once, by a camera that looks straight down, whenever shadows or paint change.</summary>
    private void AddGround(IslandMakings makings)
    {
        var lit = new RenderTexture(LIT_SIZE, LIT_SIZE, depth: false, name: "Lit ground");
        var material = new Material("Brask/Standard/Ground");
        material.SetTexture("_MainTex", makings.Painter.Texture);
        material.SetTexture("_Lightmap", lit);
        SceneObject ground = AddMesh("Ground", makings.Terrain, material, order: 1);
        ground.Get<MeshRenderer>()!.CastShadows = false;

        m_Lighter = Add("Ground light").Add<Camera>();
        m_Lighter.Enabled = false;
        m_Lighter.Target = lit;
        m_Lighter.Replace(Shader.Find("Brask/Standard/GroundLight"), "Ground");
        LookDown(m_Lighter);
        m_Textures = [makings.Painter.Texture, lit, makings.Shore, makings.Waves];
    }

    private void AddSea(IslandMakings makings)
    {
        const float reach = 150;
        var material = new Material("Brask/Sea");
        material.SetTexture("_ShoreTex", makings.Shore);
        material.SetTexture("_NoiseTex", makings.Waves);
        material.SetVector("_ShoreArea", ShoreTexture.Area);
        var sheet = new Mesh
        {
            Vertices = [new(-reach, 0, -reach), new(-reach, 0, reach), new(reach, 0, reach), new(reach, 0, -reach)],
            Normals = [Vector3.UnitY, Vector3.UnitY, Vector3.UnitY, Vector3.UnitY],
        };
        // Both triangles share the diagonal from corner 0 to corner 2 and run clockwise seen from
        // above; reversing one would turn its face the other way.
        sheet.SetTriangles([0, 1, 2, 0, 2, 3]);
        sheet.Upload();
        SceneObject sea = AddMesh("Sea", sheet, material, order: -10);
        sea.Transform.LocalPosition = new Vector3(0, IslandShape.WATER, 0);
        sea.Get<MeshRenderer>()!.CastShadows = false;
    }

    /// <summary>On all the painted ground.</summary>
    private static void LookDown(Camera camera)
    {
        camera.Orthographic = true;
        // Half the width is enough in both directions because both cameras that use this have
        // square targets, 64 and 2048 pixels wide.
        camera.HalfHeight = GroundPainter.WIDTH / 2;
        camera.Transform.Position = new Vector3(GroundPainter.WEST + GroundPainter.WIDTH / 2, SUN_HEIGHT, GroundPainter.SOUTH + GroundPainter.WIDTH / 2);
        camera.Transform.Euler = new Vector3(90, 0, 0);
    }

    private void LightGround()
    {
        m_Lighter.RenderNow();
        m_Lighter.Target!.Filter = TextureFilter.Mipmaps;
    }

    private SceneObject Add(string name) => World.Create(name, Transform);

    private SceneObject AddMesh(string name, Mesh mesh, Material? material, int order)
    {
        SceneObject made = Add(name);
        made.Add<MeshFilter>().Own = mesh;
        MeshRenderer renderer = made.Add<MeshRenderer>();
        renderer.SharedMaterial = material;
        renderer.SortingOrder = order;
        return made;
    }
}
