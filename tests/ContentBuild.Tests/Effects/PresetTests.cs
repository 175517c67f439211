/*
 * Expands calls of two small presets and compares the result as JSON text, so the order of the
 * fields matters as much as their values.
 */
using System.Text.Json.Nodes;
using Ironvale.ContentBuild.Effects;

namespace Ironvale.ContentBuild.Tests;

public sealed class PresetTests
{
    /// <summary>
    /// "pair" builds on "dot" and hands its layers to the body's children, while an unset "$rim"
    /// takes the value of "$color".
    /// </summary>
    private readonly Presets m_Presets = new(JsonNode.Parse(
        """
        { "dot": { "size": 1, "rim": "$color", "body": { "name": "$name", "Size": "$size", "Colors": [ "$color", "$rim" ], "children": "$layers" } },
          "pair": { "is": "dot", "size": 2, "layers": [ { "is": "dot", "color": "$color" } ] } }
        """)!.AsObject());

    /// <summary>
    /// In the last case red reaches the inner dot through "$color", but blue is given to the outer
    /// rim only, so the child has red twice.
    /// </summary>
    [Theory]
    [InlineData("""{ "is": "dot" }""", """{"name":"dot","Size":1,"Colors":[]}""")]
    [InlineData("""{ "is": "dot", "name": "A", "size": 3, "color": "red" }""", """{"name":"A","Size":3,"Colors":["red","red"]}""")]
    [InlineData("""{ "is": "pair", "color": "red", "rim": "blue" }""",
        """{"name":"pair","Size":2,"Colors":["red","blue"],"children":[{"name":"dot","Size":1,"Colors":["red","red"]}]}""")]
    public void Values_override_defaults_and_unset_ones_are_left_out(string call, string expected) =>
        Assert.Equal(expected, m_Presets.Expand(JsonNode.Parse(call)!).ToJsonString());

    /// <summary>
    /// The message must contain the wrong name, so that its author can search for it.
    /// </summary>
    [Theory]
    [InlineData("""{ "is": "dott" }""", "dott")]
    [InlineData("""{ "is": "pair", "colour": "red" }""", "colour")]
    public void A_misspelt_name_is_reported(string call, string name) =>
        Assert.Contains(name, Assert.Throws<KeyNotFoundException>(() => m_Presets.Expand(JsonNode.Parse(call)!)).Message, StringComparison.Ordinal);
}
