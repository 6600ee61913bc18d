/*
 * Ties the sword's controller to the template its weapon objects are created from.
 */
namespace Quorvane;

public sealed class Sword() : WeaponSkillController("Sword_Object");
