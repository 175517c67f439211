using System.Text;

namespace Ironvale.Game.Tests;

/// <summary>Reads self-contained templates from text.</summary>
public static class TestTemplates
{
    /// <param name="components">The root's components as JSON records, separated by commas.</param>
    /// <param name="children">The objects below the root, likewise.</param>
    public static Template With(string components, string children = "")
    {
        GameWorld.Register();
        var reader = new TemplateReader(new NoContent());
        Template template = reader.ReadTemplate(ContentNode.Parse("Test", Encoding.UTF8.GetBytes(
            $$"""{ "template": "Test", "components": [ {{components}} ], "children": [ {{children}} ] }""")));
        reader.Fill();
        return template;
    }

    /// <summary>Reads a value, such as a data asset, that refers to no other asset.</summary>
    public static T Read<T>(string json)
    {
        GameWorld.Register();
        return new ContentReader(new NoContent()).Read<T>(ContentNode.Parse("Test", Encoding.UTF8.GetBytes(json)))!;
    }

    private sealed class NoContent : IContent
    {
        public bool TryFind(ContentNode name, Type kind, out EngineObject? asset) => (asset = null) != null;

        public ContentNode? TemplateText(ContentNode name) => null;

        public void Report(ContentException problem) => throw problem;
    }
}
