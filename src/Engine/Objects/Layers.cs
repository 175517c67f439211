namespace Ironvale.Engine;

/// <summary>The names of up to 32 object layers. The game defines all but the first.</summary>
public static class Layers
{
    public const int MAX_COUNT = 32;

    private static readonly List<string> s_Names = ["Default"];

    public static IReadOnlyList<string> Names => s_Names;

    /// <summary>Names the layers starting at 1.</summary>
    public static void Define(params ReadOnlySpan<string> names)
    {
        s_Names.RemoveRange(1, s_Names.Count - 1);
        foreach (string name in names)
            s_Names.Add(name);
        if (s_Names.Count > MAX_COUNT)
            throw new ArgumentException($"More than {MAX_COUNT} layers");
    }

    public static int Index(string name)
    {
        int index = s_Names.IndexOf(name);
        if (index >= 0)
            return index;
        Log.Error($"[Layers] No layer is named \"{name}\"");
        return 0;
    }

    public static int Mask(params ReadOnlySpan<string> names)
    {
        int mask = 0;
        foreach (string name in names)
            mask |= 1 << Index(name);
        return mask;
    }
}
