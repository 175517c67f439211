namespace Ironvale.Game.SM;

/// <summary>The one whose model an animator moves, as far as the tracks of its states have to know it.</summary>
public interface IActor
{
    /// <summary>Adds all active behaviours that understand <typeparamref name="T"/>, in the order in which they run.</summary>
    void CollectReceivers<T>(List<T> receivers) where T : class;
}
