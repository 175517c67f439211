using System.Collections;
using Task = System.Threading.Tasks.Task;

namespace Ironvale.Game.Island;

/// <summary>
/// The ground, sea and sun of an island. The first draw of anything is slow, even into a tiny texture, so each part is drawn once before
/// the player sees it, one per frame.
/// </summary>
internal sealed class Landscape : Behaviour
{
    private const float SUN_HEIGHT = 60;
    private const int LIT_SIZE = 2048;

    /// <summary>Not shown now, but probably soon: the one generated ahead, or the player's home during their battles.</summary>
    private static Landscape? s_Spare;

    /// <summary>Generated for a level that may be opened next.</summary>
    private static (string Data, Task<GeneratedIsland>? Making) s_Foreseen;

    private string m_Data = "";
    private Camera m_Lighter = null!;
    private Sun m_Sun = null!;
    private Texture? m_Paint;
    private Texture[] m_Textures = [];

    static Landscape() => Host.OnReset(static () =>
    {
        s_Spare = null;
        s_Foreseen = default;
    });

    /// <summary>Null until the landscape is complete.</summary>
    public GeneratedIsland? Generated { get; private set; }

    /// <summary>The ground as seen from above, with its light and shadows.</summary>
    public RenderTexture Lit { get; } = new(LIT_SIZE, LIT_SIZE, depth: false, name: "Lit ground") { Filter = TextureFilter.Mipmaps };

    /// <summary>The plants in each square, with a hash that changes with them.</summary>
    public Dictionary<(int X, int Z, bool HasShadow), (int Stamp, SceneObject Object)> Beds { get; } = [];

    /// <summary>True when the shadows baked into the ground are out of date.</summary>
    public bool IsLightStale { get; set; } = true;

    /// <summary>Starts generating an island that will be needed soon.</summary>
    /// <param name="data">The island's file name.</param>
    public static void Preload(string data, GroundPlan plan) => Begin(data, plan).Keep();

    /// <summary>Generates an island that may be needed soon, unless another one is still under way.</summary>
    /// <param name="data">The island's file name.</param>
    public static void Foresee(string data)
    {
        if (s_Foreseen.Making is not { IsCompleted: false } && s_Foreseen.Data != data && (!s_Spare.Exists() || s_Spare.m_Data != data))
            s_Foreseen = (data, Generate(data, GroundPlan.Empty));
    }

    /// <summary>Returns the spare landscape if it matches; otherwise starts a new one.</summary>
    public static Landscape Take(string data, GroundPlan plan)
    {
        if (!s_Spare.Exists() || s_Spare.m_Data != data)
            return Begin(data, plan);
        Landscape spare = s_Spare;
        s_Spare = null;
        spare.Object.Active = true;
        return spare;
    }

    /// <summary>Lets the landscape outlive its scene, in place of an earlier one.</summary>
    public void Keep()
    {
        World.Destroy(s_Spare?.Object);
        s_Spare = this;
        Transform.SetParent(null);
        Object.KeepAcrossScenes();

        // While it is still being generated, it has to stay active.
        Object.Active = Generated == null;
    }

    /// <summary>Creates a landscape synchronously.</summary>
    public static Landscape Create(IslandData settings)
    {
        Landscape made = World.Create("Landscape").Add<Landscape>();
        GeneratedIsland generated = GeneratedIsland.Make(settings, GroundPlan.Empty);
        foreach (Action add in made.Parts(generated))
            add();
        made.Generated = generated;
        return made;
    }

    /// <summary>Bakes light into the ground texture with a top-down camera; needed whenever shadows or the texture change.</summary>
    public void LightGround()
    {
        IsLightStale = false;
        Shader.SetGlobal("_GroundPaint", m_Paint);
        Shader.SetGlobal("_GroundArea", new Vector4(GroundPainter.WEST, GroundPainter.SOUTH, GroundPainter.WIDTH, GroundPainter.WIDTH));
        m_Lighter.RenderNow();
    }

    /// <summary>Updates the static shadow map before any camera has rendered.</summary>
    public void DrawShadows() => m_Sun.DrawNow(isStatic: true);

    protected override void WhenDestroyed()
    {
        World.DestroyNow(Lit);
        foreach (Texture texture in m_Textures)
            World.DestroyNow(texture);
    }

    private static Landscape Begin(string data, GroundPlan plan)
    {
        Landscape made = World.Create("Landscape").Add<Landscape>();
        made.m_Data = data;
        made.Run(made.Build(s_Foreseen.Data == data ? s_Foreseen.Making! : Generate(data, plan)));
        s_Foreseen = default;
        return made;
    }

    private static Task<GeneratedIsland> Generate(string data, GroundPlan plan) =>
        Host.RunInBackground(() => GeneratedIsland.Make(IslandData.Load(data), plan));

    private IEnumerator Build(Task<GeneratedIsland> making)
    {
        yield return Wait.Until(() => making.IsCompleted);
        Camera glance = Add("Glance").Add<Camera>();
        glance.Enabled = false;
        glance.Target = new RenderTexture(64, 64, name: "Glance") { Filter = TextureFilter.Mipmaps };
        LookDown(glance);
        glance.RenderNow();
        yield return null;
        foreach (Action add in Parts(making.Result))
        {
            add();
            glance.RenderNow();
            yield return null;
        }

        // The light itself is baked later, with the shadows.
        m_Lighter.Target = glance.Target;
        m_Lighter.RenderNow();
        m_Lighter.Target = Lit;
        World.Destroy(glance.Target);
        World.Destroy(glance.Object);
        Generated = making.Result;

        // The game may have begun on the map or in a battle instead.
        if (s_Spare == this)
            Object.Active = false;
    }

    private Action[] Parts(GeneratedIsland generated)
    {
        m_Textures = [generated.Painter.Texture, generated.Shore, generated.Waves];
        return
        [
            () => Sea.Create(Transform, generated.Sea, generated.Shore, generated.Waves, IslandShape.WATER),
            generated.Painter.Texture.Send,
            Lit.Send,
            () => AddGround(generated),
            () => AddSun(generated.Sun),
            () => m_Sun.DrawNow(isStatic: false),
            // Moving shadows have two maps, used in turn.
            () => m_Sun.DrawNow(isStatic: false),
            () => m_Sun.DrawNow(isStatic: true),
        ];
    }

    private void AddGround(GeneratedIsland generated)
    {
        Shader.SetGlobal("_IslandShore", generated.Shore);
        Shader.SetGlobal("_IslandShoreArea", ShoreTexture.GetArea());
        var material = new Material("Brask/Standard/Ground");
        m_Paint = generated.Painter.Texture;
        material.SetTexture("_Lightmap", Lit);
        SceneObject ground = Add("Ground");
        ground.Add<MeshFilter>().Own = generated.Terrain;
        MeshRenderer renderer = ground.Add<MeshRenderer>();
        renderer.SharedMaterial = material;
        renderer.SortingOrder = 1;
        renderer.CastShadows = false;

        m_Lighter = Add("Ground light").Add<Camera>();
        m_Lighter.Enabled = false;
        m_Lighter.Target = Lit;
        m_Lighter.Replace(Shader.Find("Brask/Standard/GroundLight"), "Ground");
        LookDown(m_Lighter);
    }

    private void AddSun(Vector3 direction)
    {
        m_Sun = Add("Sun").Add<Sun>();
        m_Sun.Transform.Position = new Vector3(4, 0, 2);
        m_Sun.Transform.LookAt(m_Sun.Transform.Position - direction);
        m_Sun.StaticShadowsChanged += () => IsLightStale = true;
    }

    /// <summary>Frames the whole ground texture.</summary>
    private static void LookDown(Camera camera)
    {
        camera.Orthographic = true;
        camera.HalfHeight = GroundPainter.WIDTH / 2;
        camera.Transform.Position = new Vector3(GroundPainter.WEST + GroundPainter.WIDTH / 2, SUN_HEIGHT, GroundPainter.SOUTH + GroundPainter.WIDTH / 2);
        camera.Transform.Euler = new Vector3(90, 0, 0);
    }

    private SceneObject Add(string name) => World.Create(name, Transform);
}
