namespace Ironvale.Game;

/// <summary>The boat that brings the Credits of the areas on the map.</summary>
public interface ICreditBoat
{
    void Init(ServerInterface.ResourceBoat? boat);

    /// <summary>Credits an hour.</summary>
    float GetCreditGenerationRate();
}
