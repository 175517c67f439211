namespace Ironvale.Engine;

/// <summary>The default materials of effects: one soft and one crisp dot.</summary>
public static class EffectMaterials
{
    private const int SIZE = 64;

    private static Material? s_Glow, s_Mist;

    /// <summary>Additive light that fades softly from the centre.</summary>
    public static Material Glow => s_Glow ??= Make("Effect/Add", distance => MathF.Pow(MathF.Max(0, 1 - distance), 2.2f));

    /// <summary>A disc with a narrow soft edge, for foam, dust and marks.</summary>
    public static Material Mist => s_Mist ??= Make("Effect/Blend", distance => Maths.Smooth(1, .62f, distance));

    internal static void Reset() => s_Glow = s_Mist = null;

    private static Material Make(string shader, Func<float, float> opacity)
    {
        var texture = new Texture(SIZE, SIZE, TextureFormat.Alpha, "Dot");
        for (int i = 0; i < SIZE * SIZE; i++)
        {
            float distance = new Vector2(i % SIZE * 2f / (SIZE - 1) - 1, i / SIZE * 2f / (SIZE - 1) - 1).Length();
            texture.SetPixel(i % SIZE, i / SIZE, new Color(1, 1, 1, opacity(distance)));
        }

        var material = new Material(shader);
        material.SetTexture("_MainTex", texture);
        return material;
    }
}
