namespace Ironvale.Game.Island;

/// <summary>Adds smoke to the chimneys of a model.</summary>
public static class Chimneys
{
    public static void Light(SceneObject model, Template? smoke)
    {
        for (int i = 1; smoke != null && model.Transform.FindDeep($"loc_smoke{i:00}") is { } spot; i++)
            World.Copy(smoke, spot);
    }
}
