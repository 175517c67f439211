namespace Ironvale.Game;

/// <summary>Limits how many units may run an attack with the same projectile template at the same time.</summary>
public static class AttackTokenManager
{
    public const int INVALID_TOKEN = -1;

    /// <summary>The holder of each token, by projectile template. A free token is null, because -1 is also a valid unit id.</summary>
    private static readonly Dictionary<int, int?[]> s_Tokens = [];

    static AttackTokenManager() => Host.OnReset(Reset);

    public static bool ClaimToken(ITokenAttack? attack)
    {
        if (!TryGetHolder(attack, out int unitID))
            return false;
        if (HasToken(attack))
            return true;

        int kind = attack!.GetProjectilePrefab()!.Id;
        if (!s_Tokens.TryGetValue(kind, out int?[]? slots))
            s_Tokens[kind] = slots = new int?[attack.GetTokenCount()];
        int free = IndexOf(slots, null);
        if (free != INVALID_TOKEN)
            slots[free] = unitID;
        return free != INVALID_TOKEN;
    }

    public static bool HasToken(ITokenAttack? attack) =>
        TryGetHolder(attack, out int unitID)
        && (!NeedsToken(attack!) || (GetSlots(attack!) is { } slots && IndexOf(slots, unitID) != INVALID_TOKEN));

    public static bool IsTokenAvailable(ITokenAttack? attack) =>
        TryGetHolder(attack, out _) && (GetSlots(attack!) is not { } slots || IndexOf(slots, null) != INVALID_TOKEN);

    public static void ReturnToken(ITokenAttack? attack)
    {
        if (TryGetHolder(attack, out int unitID) && GetSlots(attack!) is { } slots)
            Free(slots, unitID);
    }

    /// <summary>Frees the tokens of a unit that left the battle in the middle of an attack.</summary>
    public static void ReturnTokens(int unitID)
    {
        foreach (int?[] slots in s_Tokens.Values)
            Free(slots, unitID);
    }

    public static void Reset() => s_Tokens.Clear();

    private static bool TryGetHolder(ITokenAttack? attack, out int unitID)
    {
        Unit? unit = attack?.GetUnit();
        unitID = unit?.GetID() ?? Unit.INVALID_ID;
        return unit.Exists();
    }

    private static bool NeedsToken(ITokenAttack attack) => attack.GetTokenCount() > 0 && attack.GetProjectilePrefab().Exists();

    private static int?[]? GetSlots(ITokenAttack attack) =>
        NeedsToken(attack) ? s_Tokens.GetValueOrDefault(attack.GetProjectilePrefab()!.Id) : null;

    private static void Free(int?[] slots, int unitID)
    {
        int held = IndexOf(slots, unitID);
        if (held != INVALID_TOKEN)
            slots[held] = null;
    }

    private static int IndexOf(int?[] slots, int? holder) => Array.IndexOf(slots, holder);
}
