/*
 * Splits an island's light and sea settings into the global values that the shaders read;
 * HomeIsland runs Shine as the first of its building steps. The sun's direction is fixed here
 * instead of coming from the settings, because AddSun turns the sun object by the same vector, and
 * shading and shadows have to agree.
 */
namespace Ironvale.Game.Island;

/// <summary>Hands the mood of an island to the shaders.</summary>
internal static class Daylight
{
    private const float FOG_FROM = 79, FOG_TO = 210;

    /// <summary>Towards the sun.</summary>
    public static Vector3 Sun { get; } = Vector3.Normalize(new Vector3(-.93f, 1.18f, -.30f));

    public static void Shine(DaylightData light, SeaData sea)
    {
        Vector3 sun = Read(light.Sun);
        // The strongest channel becomes the intensity and the colour is scaled to it: (2, 1.5, 1)
        // gives intensity 2 and colour (1, .75, .5). At least one channel must be above zero.
        float intensity = MathF.Max(MathF.Max(sun.X, sun.Y), sun.Z);
        Shader.SetGlobal("_PrimaryLightDir", Sun);
        Shader.SetGlobal("_PrimaryLightColor", sun / intensity, 1);
        Shader.SetGlobal("_PrimaryIntensity", intensity);
        Shader.SetGlobal("_PrimaryBounce", 1f);
        Shader.SetGlobal("_SecondaryLightDir", new Vector3(.50f, .30f, -.81f));
        Shader.SetGlobal("_SecondaryLightColor", Read(light.Sky), 1);
        Shader.SetGlobal("_SecondaryIntensity", 1f);
        Shader.SetGlobal("_SecondaryBounce", light.Fill);
        Shader.SetGlobal("_ShadowColor", Read(light.Ground), 1);
        Shader.SetGlobal("_FogColor", Color.Parse(light.Fog));
        Shader.SetGlobal("_FogParams", new Vector4(FOG_FROM, FOG_TO, 0, 0));
        Shader.SetGlobal("_SeaShallow", Read(sea.Shallow), 1);
        Shader.SetGlobal("_SeaMiddle", Read(sea.Middle), 1);
        Shader.SetGlobal("_SeaDeep", Read(sea.Deep), 1);
    }

    private static Vector3 Read(float[] channels) => new(channels);
}
