using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using Ironvale.ContentBuild.Models;

namespace Ironvale.ContentBuild.Packing;

/// <summary>
/// Detects which models have changed. Only baking is slow, so their code is run and the raw geometry compared; even that is skipped if the
/// program is unchanged.
/// </summary>
internal static class ModelVersions
{
    /// <summary>Increment when the baker's output changes.</summary>
    private const int BAKER = 10;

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

    public static string VersionOf(ModelRecipe recipe)
    {
        MeshBuilder built = ModelCatalogue.Build(recipe);
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(MemoryMarshal.AsBytes<Corner>(built.Corners.ToArray()));
        hash.AppendData(Encoding.UTF8.GetBytes($"{BAKER} {recipe.Facing} {recipe.NeverTurns} {string.Join(' ', built.Joints)}{string.Concat(built.SoftJoints)}"));
        hash.AppendData(Encoding.UTF8.GetBytes($"{string.Concat(built.RaisedJoints)}{built.Miniature}"));
        return Convert.ToHexStringLower(hash.GetHashAndReset());
    }
}
