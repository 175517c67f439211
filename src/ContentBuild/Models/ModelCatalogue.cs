using System.Collections.Concurrent;
using System.Reflection;
using Ironvale.Game;

namespace Ironvale.ContentBuild.Models;

/// <summary>All models of the game by name, and the baking of a recipe into a finished model.</summary>
public static class ModelCatalogue
{
    /// <summary>The root joints of every model: the game moves the first, hits shake the second.</summary>
    private static readonly string[] s_Spine = ["bn_motionRoot01", "bn_hit01"];

    /// <summary>In the builder's space, where the viewer's side is +z.</summary>
    private static readonly Vector3 s_TowardsCamera = GameView.TowardsCamera with { Z = -GameView.TowardsCamera.Z };

    /// <summary>
    /// One and two pixels wide where bases and battles open in a small window. What is narrower would break into dots, which flicker when the
    /// camera moves.
    /// </summary>
    private const float SMALLEST_BEVEL = .035f, THINNEST_ROD = .036f;

    private static readonly ConcurrentDictionary<ModelRecipe, Lazy<Model>> s_Made = new();

    public static IReadOnlyList<ModelRecipe> All { get; } = FindAll();

    public static ModelRecipe Find(string name) =>
        All.FirstOrDefault(r => r.Name == name || r.Aliases.Contains(name)) ?? throw new KeyNotFoundException($"There is no model named {name}");

    /// <summary>Bakes the model once, for the game and for its pictures.</summary>
    public static Model Make(ModelRecipe recipe) => s_Made.GetOrAdd(recipe, _ => new Lazy<Model>(() => Bake(recipe))).Value;

    private static Model Bake(ModelRecipe recipe) =>
        ModelBaker.Bake(recipe.Name, Build(recipe), recipe.Facing, recipe.NeverTurns ? s_TowardsCamera : null, [.. recipe.Levels]);

    public static MeshBuilder Build(ModelRecipe recipe)
    {
        var builder = new MeshBuilder(recipe.Detail, s_Spine)
        {
            SmallestBevel = recipe.NeverTurns ? SMALLEST_BEVEL : 0, ThinnestRod = recipe.NeverTurns ? THINNEST_ROD : recipe.ThinnestRod,
        };
        recipe.Build(builder);
        return builder;
    }

    private static List<ModelRecipe> FindAll() =>
    [
        .. from type in Assembly.GetExecutingAssembly().GetTypes()
           where typeof(IModelSource).IsAssignableFrom(type) && !type.IsAbstract
           orderby type.FullName
           from recipe in ((IModelSource)Activator.CreateInstance(type)!).Models
           select recipe,
    ];
}
