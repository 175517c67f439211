namespace Ironvale.Game;

/// <summary>Remembers where the ground below it lies in the scene's lightmap, then hides that ground.</summary>
/// <remarks>Unused: the ground's light is baked when it is generated, so no scene brings lightmaps.</remarks>
public sealed class CopyLightmapToTiles : Behaviour
{
    private static Vector4 s_LMScaleOffset;

    static CopyLightmapToTiles() => Host.OnReset(static () => s_LMScaleOffset = Vector4.Zero);

    public static Vector4 LightmapScaleOffset() => s_LMScaleOffset;

    protected override void WhenStarted()
    {
        if (Modes.Current == GameMode.None)
            return;
        if (Object.GetBelow<MeshRenderer>() is { } ground)
        {
            Log.Info($"[CopyLightmapToTiles] Scale and offset {ground.LightmapScaleOffset} in lightmap {ground.LightmapIndex}");
            s_LMScaleOffset = ground.LightmapScaleOffset;
        }

        Object.Active = false;
    }
}
