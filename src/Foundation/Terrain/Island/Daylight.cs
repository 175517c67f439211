/*
 * Turns the settings of an island into one LightingData and three global sea colours. Shine is the
 * entry: it hands the lighting to the LightingManager2 if there is one and applies it directly
 * otherwise, while the sea colours are set in both cases.
 */
namespace Ironvale.Game.Island;

/// <summary>Passes an island's lighting settings to the shaders.</summary>
internal static class Daylight
{
    /// <summary>
    /// Nearly of length 1 and the same for all islands, so it does not turn when SunFrom changes.
    /// </summary>
    private static readonly Vector3 s_Fill = new(.50f, .30f, -.81f);

    /// <summary>Direction towards the sun.</summary>
    public static Vector3 SunOf(DaylightData light) => Vector3.Normalize(Read(light.SunFrom));

    /// <param name="ground">What hidden units let through.</param>
    public static void Shine(DaylightData light, SeaData sea, Texture? ground = null)
    {
        if (LightingManager2.Get() is { } manager)
            manager.SetOutdoors(Make(light, ground));
        else
            Make(light, ground).Apply();
        Shader.SetGlobal("_SeaShallow", Read(sea.Shallow), 1);
        Shader.SetGlobal("_SeaMiddle", Read(sea.Middle), 1);
        Shader.SetGlobal("_SeaDeep", Read(sea.Deep), 1);
    }

    private static LightingData Make(DaylightData light, Texture? ground)
    {
        // Splits the sun into a colour whose largest channel is 1 and a strength, as channels may
        // exceed 1: 3, 2, 1 becomes 1, .67, .33 at intensity 3. One channel must be above zero, as
        // it is the divisor.
        Vector3 sun = Read(light.Sun);
        float intensity = MathF.Max(MathF.Max(sun.X, sun.Y), sun.Z);
        return new LightingData
        {
            m_Name = "Daylight",
            m_PrimaryLightDir = SunOf(light),
            m_SpecDir = SunOf(light),
            m_PrimaryLightColor = ColorOf(sun / intensity),
            m_PrimaryIntensity = intensity,
            m_SecondaryLightDir = s_Fill,
            m_SecondaryLightColor = ColorOf(Read(light.Sky)),
            m_SecondaryBounce = light.Fill,
            m_ShadowColor = ColorOf(Read(light.Ground)),
            m_FogColor = Color.Parse(light.Fog),
            m_FogMinDistance = light.FogFrom,
            m_FogMaxDistance = light.FogTo,
            m_StealthRefractionBrask = ground,
            m_StealthRefractionSkarn = ground,
        };
    }

    private static Vector3 Read(float[] channels) => new(channels);

    private static Color ColorOf(Vector3 light) => new(light.X, light.Y, light.Z);
}
