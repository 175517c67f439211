namespace Ironvale.Game;

/// <summary>
/// As the alpha of an opaque model has no other use, it marks the pixels of figures. Engine/Contours draws a line around them, and between
/// figures whose marks differ. The lower marks are for enemies, whose contour and sleeves are red.
/// </summary>
public static class FigureMark
{
    /// <summary>The lowest marks of enemies and of others, and how many both have.</summary>
    private const int ENEMIES = 1, OTHERS = 4, MARKS = 3;
    private const float STEP = 16 / 255f;

    private static readonly int s_Color = Shader.Property("_Color");
    private static int s_Marked;

    public static void Set(List<SkinnedRenderer> models, bool isEnemy)
    {
        int mark = s_Marked++ % MARKS + (isEnemy ? ENEMIES : OTHERS);
        foreach (SkinnedRenderer model in models)
            model.Material?.SetColor(s_Color, model.Material.GetColor(s_Color).WithAlpha(mark * STEP));
    }
}
