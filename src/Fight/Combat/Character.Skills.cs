namespace Quorvane.Combat;

// The skills that a fighter owns, and what limits how often they fire.
public partial class Character
{
    private static readonly SkillName[] ElementEffectSkills =
    [
        SkillName.Burn, SkillName.Chill, SkillName.Electrocute, SkillName.Updraft, SkillName.MarkOfLight, SkillName.CurseOfExplosion,
    ];

    private static readonly Dictionary<SkillName, QuestType> MasterQuests = new()
    {
        [SkillName.Sword_2] = QuestType.SwordMaster,
        [SkillName.Arrow_2] = QuestType.ArrowMaster,
        [SkillName.Shield_2] = QuestType.ShieldMaster,
        [SkillName.Dagger_2] = QuestType.DaggerMaster,
        [SkillName.Meteor] = QuestType.FireMaster,
        [SkillName.FrozenOrb] = QuestType.IceMaster,
        [SkillName.LightningStorm] = QuestType.LightningMaster,
        [SkillName.Hurricane] = QuestType.WindMaster,
        [SkillName.JudgmentOfLight] = QuestType.LightMaster,
        [SkillName.BlackHole] = QuestType.DarkMaster,
    };

    /// <summary>By text key; see <see cref="SkillData.GetSkillKey()"/>.</summary>
    public readonly Dictionary<string, SkillController> OwnSkills = [];

    public readonly SkillArrayCache SkillsByType;

    /// <summary>How many normal and weapon skills of each element it owns.</summary>
    public readonly Dictionary<SkillAttribute, int> OwnAttributes = [];

    public UltimateSkill? UltimateController;
    public WeaponSkillController? WeaponSkill;

    /// <summary>The charge of the ultimate skill, in seconds of its cooldown.</summary>
    public float RageSeconds;

    private readonly double[] _capstoneNextContrib = new double[SkillAttributeExtensions.ElementCount];

    /// <summary>The fighter's skills that answer an event, in the order they were learned.</summary>
    public ReadOnlySpan<T> SkillsOfType<T>() where T : class => SkillsByType.Of<T>();

    /// <summary>The fighter's skill of that class, if he has learned it.</summary>
    public T? FindSkill<T>() where T : SkillController => SkillsByType.Of<T>() is [var skill, ..] ? skill : null;

    public SkillController? GetSkillController(SkillName skill) => OwnSkills.GetValueOrDefault(SkillNameCache.Get(skill));

    public void AddSkill(SkillName skill, int level, float customStatValue = 0)
    {
        if (SkillManager?.GetSkill(skill) is { } definition)
            AddSkill(definition, level, customStatValue);
    }

    /// <summary>Adds a skill, or levels up one the fighter has. Pass a copy of the definition: it is kept and may change.</summary>
    public void AddSkill(SkillData skill, int level, float customStatValue = 0)
    {
        if (skill.SkillKey == SkillName.None)
            return;
        if (skill.SkillCategory != SkillCategory.None)
            AddDependencies(skill);
        if (customStatValue != 0 && skill.Stats.Length > 0)
            skill.Stats[0].BaseStat = customStatValue;
        if (OwnSkills.TryGetValue(skill.GetSkillKey(), out var owned))
        {
            owned.LevelUpSkill(level);
            return;
        }
        CreateSkill(skill, level);
        if (Battle is not { } battle || !battle.AllowSkillStacking() || battle.Player != this)
            return;
        (this as Player)?.SetRange();
        CountForQuest(skill.SkillKey);
    }

    /// <summary>Grants an element's effect skill once.</summary>
    public void AddAttributePassive(SkillAttribute attribute)
    {
        if ((uint)attribute >= SkillAttributeExtensions.ElementCount || OwnSkills.ContainsKey(SkillNameCache.Get(ElementEffectSkills[(int)attribute])))
            return;
        if (SkillManager?.GetSkill(ElementEffectSkills[(int)attribute]) is not { } effectSkill)
        {
            Log.Error($"[Combat] The effect skill {ElementEffectSkills[(int)attribute]} has no definition.");
            return;
        }
        (this as Player)?.CreateElemental(attribute);
        AddSkill(effectSkill, 1);
    }

    public void AddRageSeconds(float seconds, bool naturally)
    {
        if (Type is not (CharacterType.Player or CharacterType.Player_Enemy))
            return;
        RageSeconds += seconds;
        if (seconds > 0 && !naturally && Battle?.Player == this)
            Battle.Screen?.FlashUltimateGauge();
    }

    /// <summary>Filled share; 1 or more is full.</summary>
    public float GetRageShare() => UltimateController.Exists()
        ? RageSeconds / UltimateController.SkillData.GetSkillCooltime(UltimateController.Level, this)
        : 0;

    /// <summary>Lets the fighter's skills react to a cleared wave.</summary>
    public void ActivateWaveUpEffects()
    {
        foreach (var skill in SkillsOfType<IWaveCleared>())
            skill.WaveCleared();
        if (this is not Player hero)
            return;
        if (UltimateController.Exists())
            AddRageSeconds(UltimateController.SkillData.Cooltime * Stats.GetStat(StatType.Rage_WaveAdd).ToFloat(), false);
        hero.SetRange();
    }

    /// <summary>Whether hits on this fighter may shorten the cooldown of an element's capstone now.</summary>
    public bool TryConsumeCapstoneIcd(SkillAttribute attribute, float icd)
    {
        if (icd <= 0 || (uint)attribute >= SkillAttributeExtensions.ElementCount)
            return true;
        ref var readyAt = ref _capstoneNextContrib[(int)attribute];
        if (World.Time < readyAt)
            return false;
        readyAt = World.Time + icd;
        return true;
    }

    public void ResetCapstoneIcd() => Array.Clear(_capstoneNextContrib);

    /// <summary>Removes a skill and everything it gave the fighter.</summary>
    public void RemoveSkill(string name)
    {
        if (!OwnSkills.Remove(name, out var skill))
            return;
        Stats.RemoveSkillStat(skill.SkillData.SkillKey);
        Stats.SkillLevels.Remove(name);
        SkillsByType.Clear();
        skill.Object.Destroy();
    }

    protected void ResetSkillControllers()
    {
        foreach (var skill in OwnSkills.Values)
            skill.Object.Destroy();
        OwnSkills.Clear();
        OwnAttributes.Clear();
        SkillsByType.Clear();
        (UltimateController, WeaponSkill) = (null, null);
        Revivals.Clear();
        ShowReviveMark(false);
    }

    private void AddDependencies(SkillData skill)
    {
        // An effect skill with an element would grant itself endlessly.
        if (skill.SkillAttribute != SkillAttribute.None && !ElementEffectSkills.Contains(skill.SkillKey))
            AddAttributePassive(skill.SkillAttribute);
        if (skill.SkillCategory == SkillCategory.RelicSkill)
            (this as Player)?.CreateRelicObject(skill.SkillKey);
    }

    private void CreateSkill(SkillData skill, int level)
    {
        if (SkillTypes.Create(skill.SkillKey) is not { } controller)
        {
            Log.Error($"[Combat] The skill {skill.SkillKey} has no class.");
            return;
        }
        var spirit = (this as Player)?.GetElementalTransform(skill.SkillAttribute);
        var skillObject = World.Create(skill.GetSkillKey());
        skillObject.SetParent(spirit ?? Object, keepWorldPosition: false);
        if (spirit is null)
            skillObject.LocalPosition = Vector3.UnitY;
        skillObject.Add(controller);
        OwnSkills[skill.GetSkillKey()] = controller;
        SkillsByType.Clear();
        if (skill.SkillCategory == SkillCategory.Weapon)
            WeaponSkill = controller as WeaponSkillController;
        if (skill.SkillCategory == SkillCategory.Ultimate)
            UltimateController = controller as UltimateSkill;
        controller.InitSkillData(this, skill, level);
        skillObject.IsActive = true;
        if (skill.SkillCategory is SkillCategory.Weapon or SkillCategory.Normal)
            CountElement(skill);
    }

    private void CountElement(SkillData skill)
    {
        var element = skill.SkillType == SkillType.Modular
            ? SkillManager!.GetSkillAttribute(skill.ParentSkill)
            : skill.SkillAttribute;
        OwnAttributes[element] = OwnAttributes.GetValueOrDefault(element) + 1;
    }

    private void CountForQuest(SkillName skill)
    {
        if (MasterQuests.TryGetValue(skill, out var quest))
            Battle!.AddLearnedQuest(quest);
        else if (skill is >= SkillName.Fire_Ice and <= SkillName.Light_Dark)
            Battle!.AddLearnedQuest(QuestType.Fire_Ice_Master + (skill - SkillName.Fire_Ice));
    }
}
