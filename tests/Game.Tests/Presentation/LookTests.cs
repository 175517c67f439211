/*
 * Checks what a player sees of lighting, materials, combined scenery and particle effects. Each
 * case builds its objects in the shared World, calls the game code and reads the result from a
 * material, mesh, texture or the current lighting profile. MakeShape supplies a one-triangle
 * renderer and OpenRoom a room that brings its own lighting. Effects that need time are advanced
 * with Simulate before the result is read.
 */
namespace Ironvale.Game.Tests;

public sealed class LookTests : GameTest
{
    [Fact]
    public void Power_restores_the_first_colours_however_often_it_failed()
    {
        SceneObject lamp = MakeShape(new Material("Engine/Plain"));
        lamp.Add<Animator>();
        Material material = lamp.Get<MeshRenderer>()!.Material!;
        material.SetColor("_Color", new Color(.8f, .6f, .4f));
        // The second call must start from the first colours again: .8 * .5 = .4 however often it
        // runs, whereas dimming the dimmed colour would give .2.
        for (int i = 0; i < 2; i++)
            ShaderAnimationBehaviour.UnPower(lamp, new Color(.5f, .5f, .5f), Color.Black, overrideAlpha: true, pulseAmount: 0);
        Assert.Equal(new Color(.4f, .3f, .2f), material.GetColor("_Color"));
        ShaderAnimationBehaviour.Power(lamp);
        Assert.Equal(new Color(.8f, .6f, .4f), material.GetColor("_Color"));
    }

    /// <summary>A building may be pointed at while it is rubble.</summary>
    [Fact]
    public void A_model_that_was_away_at_the_first_highlight_lights_up_too()
    {
        SceneObject building = World.Create("Building"), model = MakeShape(new Material("Engine/Plain"));
        model.Transform.SetParent(building.Transform);
        model.Add<Animator>();
        // The model is inactive while the highlight is requested, so the effect has to reach it
        // after it returns.
        model.Active = false;
        ShaderAnimationBehaviour.Highlight(building, ShaderHighlightColor.Building_Select);
        model.Active = true;
        Simulate(.1);
        Assert.Equal(1, model.Get<MeshRenderer>()!.Material!.GetFloat(Shader.Property("_HitFade")));
    }

    /// <summary>
    /// Hits arrive in all 60 frames, yet the flash may show in at most 20. The lower bound of 4
    /// makes sure that it shows at all.
    /// </summary>
    [Fact]
    public void Who_is_under_steady_fire_keeps_its_colours_most_of_the_time()
    {
        World.Copy(TestTemplates.With(
            """{ "type": "LightingManager2", "m_ShaderColors": { "m_HighlightColors": [ {}, { "m_OuterColor": "#FFFFFF" } ] } }"""));
        SceneObject figure = MakeShape(new Material("Engine/Plain"));
        figure.Add<Animator>();
        int lit = 0;
        for (int frame = 0; frame < 60; frame++)
        {
            ShaderAnimationBehaviour.HitEffect(figure);
            Simulate(1 / 30.0);
            lit += figure.Get<MeshRenderer>()!.Material!.GetVector(Shader.Property("_HitOutter")).X > .1f ? 1 : 0;
        }

        Assert.InRange(lit, 4, 20);
    }

    /// <summary>
    /// The crate opens last and so covers the locker. Closing the crate brings back the locker's
    /// profile, while closing the locker first leaves the crate's in force. Only when both are
    /// closed does the default return.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Rooms_give_the_light_back_in_whatever_order_they_close(bool frontFirst)
    {
        World.Create("Light").Add<LightingManager2>();
        LoadingManager.Get().RequestPostLoadStart();
        SceneObject locker = OpenRoom(LightingProfile.UnitCollection1), crate = OpenRoom(LightingProfile.CargoCrate);

        (frontFirst ? crate : locker).Active = false;
        Assert.Equal(frontFirst ? LightingProfile.UnitCollection1 : LightingProfile.CargoCrate, LightingManager2.Get()!.GetCurrentProfile());
        (frontFirst ? locker : crate).Active = false;
        Assert.Equal(LightingProfile.Default, LightingManager2.Get()!.GetCurrentProfile());
    }

    /// <summary>
    /// Two stones and one wood make two meshes, or one if a single batch is asked for. The 3 * 3 =
    /// 9 vertices are all kept, and the right corner of the moved shape lands at 7 + 1 = 8, so
    /// positions are baked into the mesh.
    /// </summary>
    [Theory]
    [InlineData(false, 2)]
    [InlineData(true, 1)]
    public void Scenery_becomes_one_mesh_for_each_material(bool singleBatch, int expected)
    {
        Material stone = new("Engine/Plain"), wood = new("Engine/Plain");
        SceneObject[] shapes = [MakeShape(stone), MakeShape(wood), MakeShape(stone)];
        shapes[2].Transform.Position = new Vector3(7, 0, 0);
        foreach (SceneObject shape in shapes)
            MeshBatcher.AddToBatch(shape, includeInactive: false);
        Mesh[] made = MeshBatcher.CombineBatch(null, singleBatch, MeshBatcher.ActionOnEnd.Disable);
        Assert.Equal(expected, made.Length);
        Assert.Equal(9, made.Sum(static mesh => mesh.Vertices.Length));
        Assert.Equal(8, made.Max(static mesh => mesh.Bounds.Max.X));
        Assert.All(shapes, static shape => Assert.False(shape.Get<MeshRenderer>()!.Enabled));
    }

    /// <summary>
    /// The rows are not equally high: of the 24 lines, row 1 covers 12 to 20 and row 2 only the
    /// last three, from 21.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(11, 0)]
    [InlineData(12, 1)]
    [InlineData(20, 1)]
    [InlineData(21, 2)]
    public void The_last_material_row_is_a_strip_along_the_top_of_the_master_texture(int y, int row)
    {
        // A power of i / 255 is stored as the byte i, so the first byte of a line tells which row
        // it belongs to. A texel takes four bytes, hence the factor in the index below.
        var settings = new LightingSettings { m_MaterialData = [.. Enumerable.Range(0, 3).Select(i => new MaterialData { m_SpecPower = i / 255f })] };

        Texture master = settings.ApplyData(0)!;

        Assert.Equal((32, 24, row), (master.Width, master.Height, master.Pixels[y * master.Width * 4]));
    }

    /// <summary>
    /// With a rate the result is delay 1 + duration 4 + longest lifetime 2 = 7. Without one the
    /// burst at 3 gives 3 + 2 = 5. An end equal to the limit is already outside it: a limit of 5
    /// leaves the burst at 0 with 0 + 2 = 2, and a limit of 7 at a steady rate leaves 0.
    /// </summary>
    [Theory]
    [InlineData(0, -1, 5)]
    [InlineData(0, 5, 2)]
    [InlineData(10, -1, 7)]
    [InlineData(10, 7, 0)]
    public void An_effect_lasts_until_its_last_particle_within_the_limit_is_gone(float rate, float limit, float expected)
    {
        ParticleSystem system = World.Create("Sparks").Add<ParticleSystem>();
        system.Main = new ParticleMain { Delay = 1, Duration = 4, Lifetime = (1, 2) };
        system.Emission = new ParticleEmission { Rate = rate, Bursts = [new(0, 5), new(3, 5)] };

        Assert.Equal(expected, Core.FXUtil.CalculateParticalSystemLifetime(system, limit));
    }

    private static SceneObject OpenRoom(LightingProfile light)
    {
        SceneObject room = World.Create("Room");
        SetLightingProfile lighting = room.Add<SetLightingProfile>();
        lighting.m_LightingProfile = light;
        lighting.m_RestoreOnDisable = true;
        // Time runs before the next room opens, so the order in which the profiles arrive is
        // certain.
        Simulate(.1);
        return room;
    }

    /// <summary>
    /// The triangle has legs of length 1 along X and Y. The material is assigned as the shared one,
    /// so that shapes given the same material can be batched by it.
    /// </summary>
    private static SceneObject MakeShape(Material material)
    {
        SceneObject made = World.Create("Shape");
        Mesh mesh = made.Add<MeshFilter>().Own;
        mesh.Vertices = [Vector3.Zero, Vector3.UnitY, Vector3.UnitX];
        mesh.SetTriangles([0, 1, 2]);
        mesh.Upload();
        made.Add<MeshRenderer>().SharedMaterial = material;
        return made;
    }
}
