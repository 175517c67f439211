/*
 * Keeps the loading hints as a plain list, since LoadingHint has no ID.
 */
namespace Ironvale.Rules;

public sealed class HintDB : DataList<LoadingHint>;
