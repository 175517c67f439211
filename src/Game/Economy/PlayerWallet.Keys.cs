namespace Ironvale.Game;

/// <summary>The keys that tell what the player has done.</summary>
public sealed partial class PlayerWallet
{
    public bool HasKey(int key) => m_Keys.ContainsKey(key);

    public int KeyCount(int key) => m_Keys.GetValueOrDefault(key);

    public IEnumerable<int> GetAllKeys() => m_Keys.Keys;

    public void AddKey(int key)
    {
        if (!m_Keys.TryAdd(key, 1))
            Log.Error($"PlayerWalletData.AddKey() Already contains key {key}");
        else
            RefreshBigBattle();
    }

    public void AddKeyWithQuantity(int key, int quantity)
    {
        m_Keys[key] = KeyCount(key) + quantity;
        RefreshBigBattle();
    }

    public void AddTutorialKey(int key)
    {
        if (key == 0 || HasKey(key))
            return;
        AddKey(key);
        ServerInterface.GiveKey(key);
    }

    /// <summary>The server gets the whole list, known keys included.</summary>
    public void AddTutorialKeys(IReadOnlyList<int> keys)
    {
        foreach (int key in keys)
        {
            if (key != 0 && !HasKey(key))
                AddKey(key);
        }

        ServerInterface.GiveKeys(keys);
    }

    /// <summary>From that key on the game plays on downloaded content.</summary>
    private void RefreshBigBattle() =>
        AccountsManager.SetBraskPlayerCompletedBigBattle(HasKey(GlobalTunableDB.Instance.BigBattleTutorialKey));
}
