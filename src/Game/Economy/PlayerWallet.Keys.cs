namespace Ironvale.Game;

/// <summary>The keys that record the player's milestones.</summary>
public sealed partial class PlayerWallet
{
    public bool HasKey(int key) => m_Keys.ContainsKey(key);

    public bool HasTutorialKey(TutorialKey key) => HasKey((int)key);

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

    /// <summary>The whole list is sent to the server, including known keys.</summary>
    public void AddTutorialKeys(IReadOnlyList<int> keys)
    {
        foreach (int key in keys)
        {
            if (key != 0 && !HasKey(key))
                AddKey(key);
        }

        ServerInterface.GiveKeys(keys);
    }

    /// <summary>The server still knows them, and so does the game after its next login.</summary>
    public void CheatForgetKeys(IEnumerable<TutorialKey> keys)
    {
        foreach (TutorialKey key in keys)
            m_Keys.Remove((int)key);
    }

    /// <summary>Once the player has this key, the game uses downloaded content.</summary>
    private void RefreshBigBattle() =>
        AccountsManager.SetBraskPlayerCompletedBigBattle(HasKey(GlobalTunableDB.Instance.BigBattleTutorialKey));
}
