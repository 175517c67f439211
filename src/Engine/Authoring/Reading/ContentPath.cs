namespace Ironvale.Engine;

/// <summary>Addresses inside a template: "Frame/Close:Button.Clicked" is an object, a component on it, a value of that.</summary>
internal static class ContentPath
{
    /// <summary>Parts the object's path from what follows the colon.</summary>
    public static (string Path, string Detail) Split(string text)
    {
        int colon = text.IndexOf(':');
        return colon < 0 ? (text.Trim('/'), "") : (text[..colon].Trim('/'), text[(colon + 1)..]);
    }

    /// <summary>The path of the parent; the root's is empty.</summary>
    public static string Above(string path) => path.LastIndexOf('/') is > 0 and var slash ? path[..slash] : "";
}
