namespace Ironvale.Game;

/// <summary>One lighting setup, used by all lit surfaces. Its directions are those in the view of bases and battles, and turn with the camera.</summary>
public sealed class LightingData
{
    public string m_Name = "";

    public Color m_PrimaryLightColor = Color.White;
    public float m_PrimaryIntensity = 1;

    /// <summary>Strength of the light bounced off the ground.</summary>
    public float m_PrimaryBounce = 1;

    /// <summary>Points towards the light, like all directions here.</summary>
    public Vector3 m_PrimaryLightDir = Vector3.UnitY;

    /// <summary>The colour of the sky light.</summary>
    public Color m_SecondaryLightColor = Color.White;
    public float m_SecondaryIntensity = 1;

    /// <summary>Strength of the fill from the side.</summary>
    public float m_SecondaryBounce = 1;
    public Vector3 m_SecondaryLightDir = Vector3.UnitX;

    /// <summary>The colour of the light from below.</summary>
    public Color m_ShadowColor = Color.Black;
    public float m_ShadowStrength = 1;

    /// <summary>Does not rotate with the camera.</summary>
    public Vector3 m_ShadowDir = Vector3.UnitY;
    public Vector3 m_SpecDir = Vector3.One;

    public Color m_FogColor = new(0.5f, 0.5f, 0.5f);
    public float m_FogMinDistance = 30;
    public float m_FogMaxDistance = 40;
    public float m_FogMinHeight;
    public float m_FogMaxHeight = 10;

    public float m_ShadowLightnessAdjust;
    public float m_LightestShadowValue = .75f;
    public float m_DarkestShadowValue = .25f;

    public Texture? m_ReflectionMap;
    public Texture? m_StealthRefractionBrask, m_StealthRefractionSkarn;
    public Texture? m_ColorCorrectionLUT;

    public void Apply() => Apply(TopDownCameraManager.GetCamera() ?? Camera.Main);

    public void Apply(Camera? camera)
    {
        Shader.SetGlobal("_PrimaryLightColor", m_PrimaryLightColor);
        Shader.SetGlobal("_PrimaryIntensity", m_PrimaryIntensity);
        Shader.SetGlobal("_PrimaryBounce", m_PrimaryBounce);
        Shader.SetGlobal("_SecondaryLightColor", m_SecondaryLightColor);
        Shader.SetGlobal("_SecondaryIntensity", m_SecondaryIntensity);
        Shader.SetGlobal("_SecondaryBounce", m_SecondaryBounce);
        Shader.SetGlobal("_ShadowColor", m_ShadowColor);
        Shader.SetGlobal("_ShadowDir", m_ShadowDir, m_ShadowStrength);
        Shader.SetGlobal("_EnvShadowParams", new Vector4(m_LightestShadowValue, m_DarkestShadowValue, m_ShadowLightnessAdjust, 0));
        Quaternion turn = camera == null ? Quaternion.Identity : Maths.Euler(0, camera.Transform.Euler.Y - GameView.HEADING, 0);
        Shader.SetGlobal("_PrimaryLightDir", Vector3.Transform(Vector3.Normalize(m_PrimaryLightDir), turn));
        Shader.SetGlobal("_SecondaryLightDir", Vector3.Transform(Vector3.Normalize(m_SecondaryLightDir), turn));
        Shader.SetGlobal("_SpecDir", Vector3.Transform(Vector3.Normalize(m_SpecDir), turn));
        Shader.SetGlobal("_FogColor", m_FogColor);
        ApplyFog();
        Shader.SetGlobal("_MasterCube", m_ReflectionMap);
        Shader.SetGlobal("_LutTex", m_ColorCorrectionLUT);

        // Hidden units are seen against the ground of the other faction.
        if ((Played.Side == Faction.Skarn ? m_StealthRefractionBrask : m_StealthRefractionSkarn) is { } refraction)
            Shader.SetGlobal("_BakedRefractionTexture", refraction);
    }

    /// <summary>
    /// Call it when the view has moved. The fog begins beyond its middle: from far away, all of a base would lie in a grey veil. A scene that opens
    /// from farther away than players can zoom has no more of it than later.
    /// </summary>
    public void ApplyFog()
    {
        float beyond = TopDownCameraManager.Get() is { } rig ? MathF.Max(rig.MetresBeyondZoom, rig.Distance - m_FogMinDistance) : 0;
        Shader.SetGlobal("_FogParams", new Vector4(m_FogMinDistance + beyond, m_FogMaxDistance + beyond, m_FogMinHeight, m_FogMaxHeight));
    }
}
