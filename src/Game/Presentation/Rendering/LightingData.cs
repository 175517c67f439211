namespace Ironvale.Game;

/// <summary>One lighting setup, used by all lit surfaces.</summary>
public sealed class LightingData
{
    /// <summary>Directions are defined for a camera with this heading and rotate with the camera.</summary>
    private const float HEADING = 35;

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

    public Color m_FogColor = new(0.5f, 0.5f, 0.5f);
    public float m_FogMinDistance = 30;
    public float m_FogMaxDistance = 40;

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
        Quaternion turn = camera == null ? Quaternion.Identity : Maths.Euler(0, camera.Transform.Euler.Y - HEADING, 0);
        Shader.SetGlobal("_PrimaryLightDir", Vector3.Transform(Vector3.Normalize(m_PrimaryLightDir), turn));
        Shader.SetGlobal("_SecondaryLightDir", Vector3.Transform(Vector3.Normalize(m_SecondaryLightDir), turn));
        Shader.SetGlobal("_FogColor", m_FogColor);
        Shader.SetGlobal("_FogParams", new Vector4(m_FogMinDistance, m_FogMaxDistance, 0, 0));
    }
}
