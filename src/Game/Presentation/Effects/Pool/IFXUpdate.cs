namespace Ironvale.Game.Core;

/// <summary>A part of an effect that must follow something in every frame.</summary>
public interface IFXUpdate
{
    void OnUpdate();
}
