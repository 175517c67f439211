namespace Ironvale.Game.Core;

/// <summary>Development aids: log lines joined from several texts, and wire shapes in the world.</summary>
public static partial class DebugUtil
{
    public static void Log(params ReadOnlySpan<string?> texts) => Engine.Log.Info(Str.Build(texts));

    public static void Warning(params ReadOnlySpan<string?> texts) => Engine.Log.Warning(Str.Build(texts));

    public static void Error(params ReadOnlySpan<string?> texts) => Engine.Log.Error(Str.Build(texts));

    public static void Log(DebugOption option, params ReadOnlySpan<string?> texts)
    {
        if (option.IsSet())
            Log(texts);
    }

    public static void Log(Color color, params ReadOnlySpan<string?> texts) =>
        Engine.Log.Info($"<color=#{Hex(color.R)}{Hex(color.G)}{Hex(color.B)}{Hex(color.A)}>{Str.Build(texts)}</color>");

    public static void Log(DebugOption option, Color color, params ReadOnlySpan<string?> texts)
    {
        if (option.IsSet())
            Log(color, texts);
    }

    /// <summary>The names of the object's ancestors from the root down, each preceded by a dot.</summary>
    public static string GetScenePath(SceneObject target) =>
        target.Transform.Parent is { } parent ? $"{GetScenePath(parent.Object)}.{parent.Object.Name}" : "";

    private static string Hex(float channel) => $"{Maths.Round(Maths.Clamp01(channel) * byte.MaxValue):X2}";
}
