namespace Ironvale.Game;

/// <summary>The lighting setups of one profile, and the surface parameters that it packs into the master texture.</summary>
public sealed class LightingSettings
{
    public const int TEX_COLS = 4;

    private const int BLOCK_SIZE = 8;

    public string m_Name = "";
    public LightingData[] m_LightingData = [];
    public MaterialData[] m_MaterialData = [];
    public EnvMaterialData[] m_EnvMaterialData = [];
    public float m_ReflectionDistortionAmount = .2f;
    public float m_ReflectedLightIntensity;
    public float m_ReflectedLightFalloff = 2;

    private Texture? m_MasterTex;

    /// <summary>Fills one block, so that a shader finds row y at the height y / (rows - 1). The last row is a strip along the top.</summary>
    public static void WriteTex(Color color, int x, int y, int cols, int rows, Texture tex)
    {
        bool isLast = y >= rows - 1;
        int width = tex.Width / cols, height = tex.Height;
        if (rows != 1)
            height /= (isLast ? 4 : 1) * (rows - 1);
        int bottom = isLast ? tex.Height - height : y * height;
        for (int i = 0; i < width * height; i++)
            tex.SetPixel(x * width + i % width, bottom + i / width, color);
    }

    /// <summary>An index out of range keeps the previous light.</summary>
    /// <returns>The new master texture; null if there are no material rows.</returns>
    public Texture? ApplyData(int lightingIndex)
    {
        m_LightingData.ElementAtOrDefault(lightingIndex)?.Apply();
        World.DestroyNow(m_MasterTex);
        m_MasterTex = m_MaterialData.Length > 0 ? MakeMasterTexture() : null;
        Shader.SetGlobal("_MasterTexture", m_MasterTex);
        Shader.SetGlobal("_CubeParams", new Vector4(m_ReflectedLightIntensity, m_ReflectedLightFalloff, m_ReflectionDistortionAmount, 0));
        Shader.SetGlobal("_InitialCameraPos", TopDownCameraManager.GetMainCamera()?.Transform.Position ?? Vector3.Zero);
        return m_MasterTex;
    }

    private Texture MakeMasterTexture()
    {
        var texture = new Texture(TEX_COLS * BLOCK_SIZE, m_MaterialData.Length * BLOCK_SIZE, name: "Master") { Filter = TextureFilter.Point };
        foreach ((int row, MaterialData material) in m_MaterialData.Index())
            material.Apply(row, m_MaterialData.Length, texture);
        foreach ((int row, EnvMaterialData material) in m_EnvMaterialData.Index())
            material.Apply(row, texture);
        texture.Apply();
        return texture;
    }
}
