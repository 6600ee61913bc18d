namespace Quorvane.Combat;

/// <summary>A hero's damage in this battle, in total and by skill.</summary>
public sealed class SkillDamageMeter
{
    private readonly Dictionary<string, BigNumber> _damageMeter = [];

    public BigNumber TotalDamage { get; private set; }

    /// <summary>By the skill's name, in the order of first hits.</summary>
    public IReadOnlyDictionary<string, BigNumber> DamageMeter => _damageMeter;

    public void AddDamage(string skill, BigNumber damage)
    {
        TotalDamage += damage;
        _damageMeter[skill] = _damageMeter.GetValueOrDefault(skill) + damage;
    }

    public List<KeyValuePair<string, BigNumber>> GetTopDamageSkills(int count) =>
        [.. _damageMeter.OrderByDescending(entry => entry.Value).Take(count)];

    public List<KeyValuePair<string, BigNumber>> GetDamageSkills() =>
        [.. _damageMeter.Where(entry => entry.Value > 0).OrderByDescending(entry => entry.Value)];
}
