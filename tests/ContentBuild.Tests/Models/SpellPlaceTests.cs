using System.Text.Json.Nodes;
using Ironvale.ContentBuild.Effects;

namespace Ironvale.ContentBuild.Tests;

public sealed class SpellPlaceTests
{
    private const int LEAST = 15;

    [Fact]
    public void Whatever_stirs_in_the_place_of_a_spell_stays_within_its_rim_moves_above_the_ground_and_belongs_to_no_other_spell()
    {
        (string Effect, string Model, JsonObject Round)[] places =
        [
            .. from file in new EffectAssets().Find(ContentFolder(), "")
            from part in Parts(JsonNode.Parse(file.Make())!)
            where Component(part, "ParticleSystem")?["Life"]?["Round"]?["Places"] != null && Component(part, "ParticleRenderer")?["Model"] != null
            select (file.Name, (string)Component(part, "ParticleRenderer")!["Model"]!, Component(part, "ParticleSystem")!["Life"]!["Round"]!.AsObject()),
        ];

        Assert.True(places.Length >= LEAST);
        Assert.Distinct(places.Select(static place => (place.Effect, place.Model)).Distinct().Select(static place => place.Model));
        Assert.All(places, static place =>
        {
            Assert.All(Values(place.Round, "Out"), static distance => Assert.InRange(distance, .25f, 1));
            Assert.All(Values(place.Round, "Up"), static height => Assert.InRange(height, .1f, 4));
            Assert.True(Values(place.Round, "Up").Max() - Values(place.Round, "Up").Min() > .25f, place.Effect);
        });
    }

    private static IEnumerable<JsonObject> Parts(JsonNode node) => node switch
    {
        JsonObject part => part.Select(static field => field.Value).OfType<JsonNode>().SelectMany(Parts).Prepend(part),
        JsonArray parts => parts.OfType<JsonNode>().SelectMany(Parts),
        _ => [],
    };

    private static JsonNode? Component(JsonObject part, string type) =>
        (part["components"] as JsonArray)?.FirstOrDefault(component => (string?)component!["type"] == type);

    private static float[] Values(JsonObject round, string curve) => [.. round[curve]!.AsArray().Select(static key => (float)key![1]!)];

    private static string ContentFolder()
    {
        string folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Ironvale.slnx")))
            folder = Path.GetDirectoryName(folder)!;
        return Path.Combine(folder, "content");
    }
}
