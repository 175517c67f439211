namespace Ironvale.Game.Island;

/// <summary>Adds smoke to the chimneys of a model.</summary>
public static class Chimneys
{
    public static void Light(SceneObject model, Template? smoke)
    {
        if (smoke == null)
            return;
        int number = 1;
        while (model.Transform.FindDeep($"loc_smoke{number:00}") is { } spot)
        {
            World.Copy(smoke, spot);
            number++;
        }
    }
}
