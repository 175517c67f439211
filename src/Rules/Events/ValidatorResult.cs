namespace Ironvale.Rules;

/// <summary>How an action matches a track: by the track's first or second argument, or because it has none.</summary>
public readonly record struct ValidatorResult(bool ValidArg1, bool ValidArg2, bool ValidArgEmpty)
{
    public static ValidatorResult Invalid => default;

    public static ValidatorResult Valid => new(true, true, true);

    public bool AllTrue => this == Valid;

    public bool AllFalse => this == Invalid;

    public bool AnyTrue => !AllFalse;

    public bool AnyFalse => !AllTrue;
}
