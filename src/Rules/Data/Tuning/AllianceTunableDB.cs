/*
 * Holds the rows of AllianceTunables, looked up by their string id.
 */
namespace Ironvale.Rules;

public sealed class AllianceTunableDB : DataBase<AllianceTunables, string>;
