/*
 * Searches the JSON of the effects for parts whose ParticleRenderer shows the FX_Disc model, and
 * collects each effect with its first material. The material files are then read from the content
 * folder and compared.
 */
using System.Text.Json.Nodes;
using Ironvale.ContentBuild.Effects;

namespace Ironvale.ContentBuild.Tests;

public sealed class SpellPlaceTests
{
    /// <summary>
    /// Guards against a search that finds too little, which the later checks would let pass.
    /// </summary>
    private const int LEAST = 25;

    [Fact]
    public void The_ground_of_each_spell_has_a_look_of_its_own_through_which_the_island_shows()
    {
        string folder = ContentFolder();
        (string Effect, string Material)[] grounds =
        [
            .. (from file in new EffectAssets().Find(folder, "")
                from part in Parts(JsonNode.Parse(file.Make())!)
                let renderer = Component(part, "ParticleRenderer")
                where (string?)renderer?["Model"] == "FX_Disc"
                select (file.Name, (string)renderer["SharedMaterials"]![0]!)).Distinct(),
        ];

        Assert.True(grounds.Length >= LEAST);
        // Pairs are distinct by effect and material together, so a material shared by two effects
        // is read twice and fails the next check.
        string[] looks = [.. grounds.Select(ground => File.ReadAllText(Path.Combine(folder, "bundles/effects", ground.Material + ".json")))];
        Assert.Distinct(looks);
        Assert.All(looks, static look =>
        {
            string deep = (string)JsonNode.Parse(look)!["_Deep"]!;
            // The last two hex digits must lie from 64 to 168 of 255, about a quarter to two
            // thirds.
            Assert.InRange(Convert.ToInt32(deep[^2..], 16), 0x40, 0xA8);
        });
    }

    /// <summary>
    /// Yields an object before those nested in it. OfType drops JSON nulls, which are null
    /// references here, and plain values end the descent.
    /// </summary>
    private static IEnumerable<JsonObject> Parts(JsonNode node) => node switch
    {
        JsonObject part => part.Select(static field => field.Value).OfType<JsonNode>().SelectMany(Parts).Prepend(part),
        JsonArray parts => parts.OfType<JsonNode>().SelectMany(Parts),
        _ => [],
    };

    /// <summary>
    /// Null when the part has no component of this type; the query's comparison with "FX_Disc" then
    /// simply fails.
    /// </summary>
    private static JsonNode? Component(JsonObject part, string type) =>
        (part["components"] as JsonArray)?.FirstOrDefault(component => (string?)component!["type"] == type);

    private static string ContentFolder()
    {
        string folder = AppContext.BaseDirectory;
        // Climbs from the test's output folder. Above the root GetDirectoryName returns null, and
        // Path.Combine throws instead of looping forever.
        while (!File.Exists(Path.Combine(folder, "Ironvale.slnx")))
            folder = Path.GetDirectoryName(folder)!;
        return Path.Combine(folder, "content");
    }
}
