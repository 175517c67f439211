namespace Ironvale.Game.Island;

/// <summary>Lets smoke rise wherever a model was made for it.</summary>
public static class Chimneys
{
    public static void Light(SceneObject model, Template? smoke)
    {
        for (int i = 1; smoke != null && model.Transform.FindDeep($"loc_smoke{i:00}") is { } spot; i++)
            World.Copy(smoke, spot);
    }
}
