using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using Ironvale.ContentBuild.Models;

namespace Ironvale.ContentBuild.Packing;

/// <summary>
/// Tells which models have changed. Their code is run to compare the raw shapes, because only baking takes long; and not
/// even that when the program is still the same.
/// </summary>
internal static class ModelVersions
{
    /// <summary>Raise it when the same shape is baked differently.</summary>
    private const int BAKER = 1;

    private const string FILE = "models.json";

    public static Dictionary<string, string> Find(string work)
    {
        string path = Path.Combine(work, FILE), program = $"{typeof(ModelVersions).Module.ModuleVersionId:N}{typeof(MeshBuilder).Module.ModuleVersionId:N}";
        if (File.Exists(path) && Json.Read<Dictionary<string, string>>(File.ReadAllText(path)) is { } known && known.GetValueOrDefault("") == program)
            return known;
        Dictionary<string, string> versions = ModelCatalogue.All.AsParallel().ToDictionary(recipe => recipe.Name, VersionOf);
        versions[""] = program;
        SafeFile.Write(path, Json.Write(versions, indented: true));
        return versions;
    }

    private static string VersionOf(ModelRecipe recipe)
    {
        MeshBuilder built = ModelCatalogue.Build(recipe);
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(MemoryMarshal.AsBytes<Corner>(built.Corners.ToArray()));
        hash.AppendData(Encoding.UTF8.GetBytes($"{BAKER} {recipe.Facing} {recipe.NeverTurns} {string.Join(' ', built.Joints)}"));
        return Convert.ToHexStringLower(hash.GetHashAndReset());
    }
}
