/*
 * Takes server replies about purchased and timed crates, and runs the sequence that presents their
 * contents.
 */
namespace Ironvale.Game;

/// <summary>Everything that opens crates.</summary>
public interface ICargo
{
    bool OnOpenPurchasedCargo(ServerInterface.OpenCargoCacheData kept, ServerInterface.CargoResponse reply);

    bool OnOpenTimedCargo(LootCargo crate, ServerInterface.TimedCargoResponse reply);

    void StartCargoSequence(string source, LootCargo.CargoOpenedResult cargo, Action? onFinished, CargoPresentationType presentation);

    /// <summary>
    /// Needs the state from before the opening, so callers must keep it until the result is there.
    /// </summary>
    void SetCargoSequenceResults(LootCargo.CargoOpenedResult cargo, string source, CargoPresentationType presentation, string? storeItemID, LootCargo.CargoState stateBefore);

    bool IsSequenceRunning { get; }

    /// <summary>False when it is refused.</summary>
    bool OpenTimedCargo(LootCargo crate);
}
