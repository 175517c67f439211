using System.Numerics;
using System.Text.RegularExpressions;
using Ironvale.ContentBuild.Models;
using Ironvale.Engine;
using Ironvale.Game;
using Ironvale.Rules;

namespace Ironvale.ContentBuild.Tests;

/// <summary>Checks what the game relies on when it puts a building's model on its cells.</summary>
public sealed class BuildingModelTests
{
    /// <summary>Roofs and barrels may overhang the edge, but not reach far into the neighbour. Cloth may fly above it.</summary>
    private const float OVERHANG = .45f;

    /// <summary>Ruins end with the plate that the building stood on. Only stones and boards up to this height lie around it.</summary>
    private const float PLATE_OVERHANG = .12f, LOOSE_OVERHANG = .5f, LOOSE_HEIGHT = .4f;

    /// <summary>Metres: what is higher than the one must be narrower than the other.</summary>
    private const float HIDES_PEOPLE = 1.6f, SLENDER = 1.35f;

    public static TheoryData<string, int, int> Buildings
    {
        get
        {
            var data = new TheoryData<string, int, int>();
            string[][] rows =
            [
                .. File.ReadLines(Path.Combine(Root(), "content/data/base/buildings.csv")).Where(line => line.Length > 0
                    && line[0] != '#').Skip(1).Select(line => line.Split(',')),
            ];
            foreach (string[] row in rows)
            {
                data.Add("B" + row[0], int.Parse(row[1]), int.Parse(row[2]));
                data.Add("S" + row[0], int.Parse(row[1]), int.Parse(row[2]));
            }

            return data;
        }
    }

    /// <summary>The shader passes materials from corners to pixels: between two different ones it would draw black lines.</summary>
    [Fact]
    public void Each_face_is_made_of_one_material()
    {
        IEnumerable<string> mixed =
            from recipe in ModelCatalogue.All
            where recipe.Name.Contains("Build_") || recipe.Name.Contains("Def_") || recipe.Name.StartsWith("Showroom_", StringComparison.Ordinal)
            where ModelCatalogue.Build(recipe).Corners.Chunk(3).Any(face => face[0].Livery != face[1].Livery || face[0].Livery != face[2].Livery)
            select recipe.Name;

        Assert.Empty(mixed);
    }

    [Theory]
    [MemberData(nameof(Buildings))]
    public void Every_level_has_a_model_that_stays_on_its_cells(string card, int levels, int cells)
    {
        ModelRecipe[] looks = [.. Enumerable.Range(1, levels).Select(level => ModelCatalogue.Find($"{card}_Model{level:00}")).Distinct()];
        foreach (ModelRecipe look in looks)
        {
            MeshBuilder model = ModelCatalogue.Build(look);
            float reach = model.Corners.Where(static corner => corner.Sway == 0).Max(corner => MathF.Max(MathF.Abs(corner.Position.X), MathF.Abs(corner.Position.Z)));
            Assert.True(reach < cells / 2f + OVERHANG, $"{look.Name} reaches {reach:0.00} m from its middle");
        }
    }

    /// <summary>
    /// Soldiers cross ruins and must not disappear in them, so only slender parts are high. Nor may they climb walls, but flat ruins aren't seen. The
    /// heap of earth below must not show around them; only walls and traps leave it bare.
    /// </summary>
    [Theory]
    [MemberData(nameof(Buildings))]
    public void Ruins_are_neither_high_nor_flat_and_stay_on_their_cells(string card, int levels, int cells)
    {
        ModelRecipe look = ModelCatalogue.Find($"{card}_Model{levels:00}");
        Model intact = ToModel(look.Name, ModelCatalogue.Build(look));
        float least = cells == 1 ? 0 : .16f * intact.Joints.Single(static joint => joint.Name == "loc_top01").Position.Y;
        Bounds ruin = DamagedModels.GetRuin(intact).Whole.Bounds;
        Assert.All(Enumerable.Range(0, 12).Select(x => DamagedModels.GetRuin(intact, new Vector3(x, 0, 0)).Whole).Distinct(), left =>
        {
            Assert.InRange(left.Bounds.Max.Y, least, BuildingData.IsHeadquarters(card) ? 5.2f : 3.1f);
            if (!BuildingData.IsHeadquarters(card) && left.Bounds.Max.Y > HIDES_PEOPLE)
                Assert.InRange(Bounds.Of(left.Vertices.Where(static place => place.Y > HIDES_PEOPLE)).Size.X, 0, SLENDER);
            Assert.InRange(GetReach(left.Vertices), 0, cells / 2f + LOOSE_OVERHANG);
            Assert.InRange(GetReach(left.Vertices.Where(static place => place.Y > LOOSE_HEIGHT)), 0, cells / 2f + PLATE_OVERHANG);
        });
        Assert.InRange(HighestStep(intact, cells), 0, 1.5f);
        if (cells == 1)
            return;
        string heaps = $"Rubble_{(card[0] == 'B' ? "Ironvale" : "Skarn")}_{cells}_";
        foreach (ModelRecipe heap in ModelCatalogue.All.Where(recipe => recipe.Name.StartsWith(heaps, StringComparison.Ordinal)))
        {
            Assert.All(ModelCatalogue.Build(heap).Corners.Where(static corner => corner.Position.Y > 0), corner =>
                Assert.True(ruin.Contains(corner.Position with { Y = ruin.Center.Y }), $"{heap.Name} sticks out at {corner.Position}"));
        }

        static float GetReach(IEnumerable<Vector3> places) =>
            places.Select(static place => MathF.Max(MathF.Abs(place.X), MathF.Abs(place.Z))).DefaultIfEmpty(0).Max();
    }

    /// <summary>Otherwise it would jump when it breaks, or when its ruin takes the place of the pieces.</summary>
    [Theory]
    [InlineData("BBuild_HQ_Model05")]
    [InlineData("SBuild_HQ_Model05")]
    public void The_pieces_of_a_headquarters_stand_as_it_did_and_come_to_lie_as_its_ruin(string name)
    {
        const float BENT = .9f;
        Model intact = ToModel(name, ModelCatalogue.Build(ModelCatalogue.Find(name)));
        IReadOnlyList<Fragment> pieces = DamagedModels.GetPieces(intact, Vector3.Zero).Fragments;
        Bounds standing = Bounds.Of(pieces.Where(static piece => piece.Start == piece.Center)
            .SelectMany(static piece => piece.Faces.SelectMany(static face => face)).Select(static corner => corner.Place));
        Vector3[] lying = [.. pieces.SelectMany(static piece => piece.Faces.SelectMany(static face => face).Select(corner => piece.Settle(corner.Place)))];

        Assert.InRange(Vector3.Distance(standing.Max, intact.Whole.Bounds.Max), 0, BENT);
        Assert.All(DamagedModels.GetRuin(intact).Whole.Vertices.Where((_, i) => i % 97 == 0), place =>
            Assert.InRange(lying.Min(corner => Vector3.Distance(corner, place)), 0, .3f));
    }

    /// <summary>The walls are found in models of all forms, and in damaged ones.</summary>
    [Theory]
    [MemberData(nameof(Buildings))]
    public async Task Tape_goes_around_every_building(string card, int levels, int cells)
    {
        const float OVERHANG = .4f;
        float nearest = cells == 1 ? 0 : .2f;
        ModelRecipe look = ModelCatalogue.Find($"{card}_Model{levels:00}");
        Model intact = ToModel(look.Name, ModelCatalogue.Build(look));
        foreach (int step in new[] { 0, DamagedModels.STEPS })
        {
            Mesh tape = await TapeMesh.Make(DamagedModels.Get(intact, step), intact);
            Vector3 middle = Bounds.Of(tape.Vertices).Center;
            Assert.All(tape.Vertices, corner => Assert.True(((corner - middle) with { Y = 0 }).Length() > nearest, $"{step}: {corner} is within the walls"));
            Assert.All(tape.Vertices, corner => Assert.InRange(MathF.Max(MathF.Abs(corner.X), MathF.Abs(corner.Z)), 0, cells / 2f + OVERHANG));
        }
    }

    /// <summary>A building is known by its colours until it falls. What glows has no share in this.</summary>
    [Theory]
    [InlineData("BBuild_HQ")]
    [InlineData("SBuild_HQ")]
    [InlineData("BDef_MGTurret")]
    [InlineData("SBuild_MetalStor")]
    public void Burning_buildings_keep_most_of_their_colours(string card)
    {
        ModelRecipe look = ModelCatalogue.Find($"{card}_Model05");
        Model intact = ToModel(look.Name, ModelCatalogue.Build(look));
        float left = GetLight(DamagedModels.Get(intact, DamagedModels.STEPS).Whole) / GetLight(intact.Whole);
        Assert.InRange(left, .6f, .98f);
    }

    /// <summary>Seen from the camera, the building is right behind each of its holes: they must not hang in the air beside a roof.</summary>
    [Fact]
    public void Holes_in_damaged_buildings_lie_on_their_walls_and_roofs()
    {
        int holed = 0;
        Parallel.ForEach(ModelCatalogue.All.Where(static recipe => Regex.IsMatch(recipe.Name, "^[BS](Def|Build)_")), look =>
        {
            Model intact = ToModel(look.Name, ModelCatalogue.Build(look));
            for (int step = 1; step <= DamagedModels.STEPS; step++)
            {
                Mesh damaged = DamagedModels.Get(intact, step).Whole;
                int added = damaged.Vertices.Length - intact.Whole.Vertices.Length;
                Vector3[][] faces =
                [
                    .. damaged.Triangles().Chunk(3).Where(face => face[0] >= added).Select(face => face.Select(i => damaged.Vertices[i]).ToArray()),
                ];
                Assert.All(damaged.Vertices.Take(added).Distinct(), place =>
                    Assert.True(Array.Exists(faces, face => IsBefore(place, face)), $"{look.Name} has a hole in the air at {place}"));
                Interlocked.Add(ref holed, Math.Min(added, 1));
            }
        });
        Assert.InRange(holed, 50, int.MaxValue);
    }

    /// <summary>Both factions share their animators, so the buildings of each need the same joints.</summary>
    [Theory]
    [InlineData("Def_(MGTurret|Cannon|Sprayer|Flak|Mortar|Lamp|SeaGun|Lookout)_", "bn_turret01", "bn_barrel01", "loc_muzzle01")]
    [InlineData("Build_(Oil|Metal|Intel)Stor_", "bn_fill01", "bn_fill02", "bn_fill03")]
    public void Guns_can_aim_and_stores_can_fill_in_every_look(string buildings, params string[] joints)
    {
        ModelRecipe[] looks = [.. ModelCatalogue.All.Where(recipe => Regex.IsMatch(recipe.Name, buildings))];
        Assert.NotEmpty(looks);
        Assert.All(looks, look => Assert.Empty(joints.Except(ModelCatalogue.Build(look).Joints.Select(static joint => joint.Name))));
    }

    /// <summary>Pages show buildings with a camera that circles in front of them, next to texts that they must not cover.</summary>
    [Fact]
    public void Every_building_fills_its_page_and_stays_inside()
    {
        const float ASPECT = .96f;
        var view = new OrbitView(Vector3.Normalize(new Vector3(.44f, -.77f, .46f)));
        Matrix4x4 projection = Matrix4x4.CreatePerspectiveFieldOfView(float.DegreesToRadians(OrbitView.FOV), ASPECT, 1, 400);
        foreach (ModelRecipe look in ModelCatalogue.All.Where(recipe => Regex.IsMatch(recipe.Name, "^[BS](Def|Build)_")))
        {
            Vector3[] points = [.. ModelCatalogue.Build(look).Corners.Select(static corner => corner.Position * new Vector3(1, 1, -1)).Distinct()];
            (Vector3 middle, float scale) = view.Fit(points, ASPECT);
            float reach = 0;
            for (int second = 0; second < 36; second += 2)
            {
                Matrix4x4 camera = Matrix4x4.CreateLookAt(view.EyeAt(second), Vector3.Zero, Vector3.UnitY) * projection;
                reach = MathF.Max(reach, points.Max(point => Reach(Vector4.Transform((point - middle) * scale, camera))));
            }

            Assert.True(reach is > .85f and < 1, $"{look.Name} reaches {reach:0.00} of the way to the edge");
        }
    }

    private static float HighestStep(Model intact, int cells)
    {
        RuinRelief relief = DamagedModels.GetRelief(intact);
        IEnumerable<float> places = Enumerable.Range(-2 * cells, 4 * cells + 1).Select(static i => i * .25f);
        return places.Max(x => places.Max(z => relief.GetHeight(new Vector3(x, 0, z))));
    }

    /// <summary>Whether a place is at most some centimetres nearer to the camera than a face.</summary>
    private static bool IsBefore(Vector3 place, Vector3[] face)
    {
        const float NEAR = .12f, ROUNDING = 1e-3f;
        Vector3 normal = Vector3.Normalize(Vector3.Cross(face[1] - face[0], face[2] - face[0]));
        float gap = Vector3.Dot(place - face[0], normal) / Vector3.Dot(GameView.TowardsCamera, normal);
        if (gap is not (> -ROUNDING and < NEAR))
            return false;
        Vector3 on = place - GameView.TowardsCamera * gap;
        return Enumerable.Range(0, 3).All(i => Vector3.Dot(Vector3.Cross(face[(i + 1) % 3] - face[i], on - face[i]), normal) > -ROUNDING);
    }

    private static float GetLight(Mesh mesh) => mesh.Colors.Where((_, i) => mesh.Uv[i].X == 0).Average(static color => color.R + color.G + color.B);

    private static float Reach(Vector4 point) => MathF.Max(MathF.Abs(point.X), MathF.Abs(point.Y)) / point.W;

    private static string Root()
    {
        string folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Ironvale.slnx")))
            folder = Path.GetDirectoryName(folder)!;
        return folder;
    }

    /// <summary>Without the slow shading.</summary>
    private static Model ToModel(string name, MeshBuilder built)
    {
        Corner[] corners = [.. built.Corners];
        var mesh = new Mesh
        {
            Vertices = [.. corners.Select(static corner => corner.Position)],
            Normals = [.. corners.Select(static corner => corner.Normal)],
            Colors = [.. corners.Select(static corner => new Color(corner.Colour.X, corner.Colour.Y, corner.Colour.Z))],
            Uv = [.. corners.Select(static corner => new Vector2(corner.Glow, corner.Sway))],
            Uv2 = [.. corners.Select(static corner => new Vector2(corner.Joint, 0))],
        };
        mesh.SetTriangles([.. Enumerable.Range(0, corners.Length)]);
        mesh.Upload();
        return new Model(name, [.. built.Joints.Select(static joint => new ModelJoint(joint.Name, -1, Vector3.Zero, Quaternion.Identity))], mesh, 0, []);
    }
}
