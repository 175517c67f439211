namespace Ironvale.Engine;

/// <summary>Parses addresses inside a template: "Frame/Close:Button.Clicked" names an object, one of its components and a member.</summary>
internal static class ContentPath
{
    /// <summary>Splits an address into the object path and what follows the colon.</summary>
    public static (string Path, string Detail) Split(string text)
    {
        int colon = text.IndexOf(':');
        return colon < 0 ? (text.Trim('/'), "") : (text[..colon].Trim('/'), text[(colon + 1)..]);
    }

    /// <summary>Returns the parent's path; the root's path is empty.</summary>
    public static string Above(string path) => path.LastIndexOf('/') is > 0 and var slash ? path[..slash] : "";
}
