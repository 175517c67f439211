namespace Ironvale.Game;

/// <summary>The camera over bases, battles and the world map.</summary>
public interface ITopDownCamera
{
    Camera? GetCamera();
}
