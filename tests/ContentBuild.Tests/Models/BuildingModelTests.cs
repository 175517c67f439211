using System.Text.RegularExpressions;
using Ironvale.ContentBuild.Models;
using Ironvale.Engine;

namespace Ironvale.ContentBuild.Tests;

/// <summary>Checks what the game relies on when it puts a building's model on its cells.</summary>
public sealed class BuildingModelTests
{
    /// <summary>Roofs, barrels and flags may overhang the edge, but not reach far into the neighbour.</summary>
    private const float OVERHANG = .45f;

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

    [Theory]
    [MemberData(nameof(Buildings))]
    public void Every_level_has_a_model_that_stays_on_its_cells(string card, int levels, int cells)
    {
        ModelRecipe[] looks = [.. Enumerable.Range(1, levels).Select(level => ModelCatalogue.Find($"{card}_Model{level:00}")).Distinct()];
        foreach (ModelRecipe look in looks)
        {
            MeshBuilder model = ModelCatalogue.Build(look);
            float reach = model.Corners.Max(corner => MathF.Max(MathF.Abs(corner.Position.X), MathF.Abs(corner.Position.Z)));
            Assert.True(reach < cells / 2f + OVERHANG, $"{look.Name} reaches {reach:0.00} m from its middle");
        }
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

    private static string Root()
    {
        string folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Ironvale.slnx")))
            folder = Path.GetDirectoryName(folder)!;
        return folder;
    }
}
