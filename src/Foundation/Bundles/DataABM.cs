namespace Ironvale.Game;

/// <summary>The design data: tables, tutorial, texts.</summary>
public static class DataABM
{
    public const string ABM_NAME = "DataABM";

    /// <summary>The bundle of the design tables, a raw asset for each sheet.</summary>
    public const string BINARY_BUNDLE_NAME = "bin";

    public static ABM Instance => Create();

    public static bool Exists() => ABMs.Exists(ABM_NAME);

    public static bool IsInitialized() => Exists() && Instance.IsInitialized;

    public static ABM Create() => Exists() ? ABMs.Get(ABM_NAME)! : ABMs.Create(ABM_NAME);
}
